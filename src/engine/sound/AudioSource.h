#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioMixer.h"

namespace engine {

// Plays sounds, always flat: no sound comes from a place. Switched off, all of them stop.
class AudioSource : public Component {
public:
    // The clip from its start, in place of what it played.
    void Play();
    // Over whatever the source plays, any number at a time. Pause and stop hold for these, too.
    void PlayOnce(AudioClip* clip, float volume = 1);
    void Pause();
    void Resume();
    void Stop();
    // Anything is being heard.
    bool IsPlaying() const;

    AudioClip* GetClip() const { return clip.Get(); }
    void SetClip(AudioClip* value) { clip = value; }
    float GetVolume() const { return volume; }
    void SetVolume(float value) { volume = value; }

    bool loop = false;
    bool mute = false;
    int priority = 128;  // 0 is kept longest when there are too many
    bool playsWhenEnabled = true;
    Ref<AudioGroup> output;

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    Ref<AudioClip> clip;
    float volume = 1;

    ENGINE_CLASS(AudioSource, (Component),
                 (clip, volume, loop, mute, priority, playsWhenEnabled, output, Play, Pause, Resume, Stop))
};

}  // namespace engine
