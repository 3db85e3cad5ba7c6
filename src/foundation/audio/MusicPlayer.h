#pragma once

#include <array>

#include "engine/resources/Asset.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"

namespace foundation {

// Plays music, and cross-fades from one piece to the next.
class MusicPlayer : public engine::Asset {
public:
    void Play(engine::AudioClip* clip, float fadeTime, bool looped);
    // Disabling stops the music immediately. Enabling doesn't start any.
    void Enable(bool on);

private:
    // An audio source and its fade. Two tracks take turns, so that the old piece can fade out.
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
