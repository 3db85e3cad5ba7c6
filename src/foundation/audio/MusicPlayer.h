#pragma once

#include <array>

#include "engine/resources/Asset.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"

namespace foundation {

// Lets one piece of music go over into the next.
class MusicPlayer : public engine::Asset {
public:
    void Play(engine::AudioClip* clip, float fadeTime, bool looped);
    // Switched off, it is silent at once. Switching it on plays nothing by itself.
    void Enable(bool on);

private:
    // Two take turns.
    struct Track {
        engine::Ref<engine::AudioSource> source;
        engine::Tween fade;

        void FadeTo(float volume, float seconds);
    };
    void InitAudioSources();

    bool active = true;
    engine::Ref<engine::AudioGroup> soundMixer;
    std::array<Track, 2> tracks;

    ENGINE_CLASS(MusicPlayer, (engine::Asset), (active, soundMixer))
};

}  // namespace foundation
