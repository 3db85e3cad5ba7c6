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

// The sound output. It is silent until OpenCard() is called. Without a card it mixes exactly as much as each
// frame lasts, so that the same frames always give the same sound.
class Audio {
public:
    Audio();
    ~Audio();

    // Plays all sound through the sound card from now on. Returns false if there is none.
    bool OpenCard();

    // The mixer whose parameters the game sets by name. SetParameter() returns false for an unknown name.
    Ref<AudioMixer> mixer;
    bool SetParameter(std::string_view name, float value);
    float GetParameter(std::string_view name) const;

    // Pauses all sounds, and resumes them where they were.
    void SetPaused(bool value) { isPaused = value; }
    bool IsPaused() const { return isPaused; }

    // Raised with true when the default device changes. The game then calls Restart() and plays its music.
    Event<bool> deviceChanged;
    // Opens the system's current default device, which stops all sounds.
    void Restart();

    // If set, everything that is mixed is appended here: two interleaved channels, from -1 to 1.
    std::vector<float>* recording = nullptr;

    // Called by AudioSource.
    void Play(AudioSource& source);
    void PlayOnce(AudioSource& source, AudioClip& clip, float volume);
    void Pause(AudioSource& source, bool value);
    void Stop(AudioSource& source);
    bool IsPlaying(const AudioSource& source) const;

    // Called at the end of each frame with its real length.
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
    double unmixed = 0;  // seconds that remain to be mixed
    float sinceCheck = 0;
};

// Writes a 16-bit WAV file from a recording. Throws if the file can't be written.
void SaveWav(const std::string& path, const std::vector<float>& samples);

}  // namespace engine
