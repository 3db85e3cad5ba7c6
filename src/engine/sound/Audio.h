#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Ref.h"

namespace engine {

class AudioClip;
class AudioMixer;
class AudioSource;

// The output. It is silent until the program asks for the sound card; then, and always without a card, it
// mixes as much as each frame lasts, the same for the same frames.
class Audio {
public:
    Audio();
    ~Audio();

    // For the main loop of a program that is heard. False without a card.
    bool OpenCard();

    // The mixer whose parameters the game sets by name. False for an unknown one.
    Ref<AudioMixer> mixer;
    bool SetParameter(std::string_view name, float value);
    float GetParameter(std::string_view name) const;

    // All output stands still, and goes on where it was.
    void SetPaused(bool value) { isPaused = value; }
    bool IsPaused() const { return isPaused; }

    // Whether another device is the system's first now; the game then restarts the output and its music.
    Event<bool> deviceChanged;
    // Opens the system's present device. All sources are stopped.
    void Restart();

    // What is mixed from now on goes here, too: two channels that take turns, from -1 to 1.
    std::vector<float>* recording = nullptr;

    // For AudioSource.
    void Play(AudioSource& source);
    void PlayOnce(AudioSource& source, AudioClip& clip, float volume);
    void Pause(AudioSource& source, bool value);
    void Stop(AudioSource& source);
    bool IsPlaying(const AudioSource& source) const;

    // Once a frame, after everything else, with its real length.
    void Run(float seconds);

private:
    struct Output;
    struct Voice;
    void Start(AudioSource& source, AudioClip& clip, float volume, bool isMain);
    void Begin(Voice& voice);
    void Follow(Voice& voice);
    void CheckDevice(float seconds);

    std::unique_ptr<Output> output;
    std::vector<std::unique_ptr<Voice>> voices;
    bool isPaused = false;
    double unmixed = 0;  // seconds that are less than a sample
    float sinceCheck = 0;
};

// Sixteen bits, as players want it. Throws when the file can't be written.
void SaveWav(const std::string& path, const std::vector<float>& samples);

}  // namespace engine
