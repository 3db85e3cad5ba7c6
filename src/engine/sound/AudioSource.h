#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioMixer.h"

namespace engine {

// Plays sounds without a position in the world. Disabling the source stops them.
class AudioSource : public Component {
public:
    // Plays the source's clip from its start. Stops the clip that an earlier call has started.
    void Play();
    // Plays a clip in addition to all other sounds of the source. Pause() and Stop() apply to it as well.
    // Does nothing while all sound is paused.
    void PlayOnce(AudioClip* clip, float volume = 1);
    void Pause();
    void Resume();
    void Stop();
    // Whether any sound of the source is playing.
    bool IsPlaying() const;

    AudioClip* GetClip() const { return clip.Get(); }
    void SetClip(AudioClip* value) { clip = value; }
    float GetVolume() const { return volume; }
    void SetVolume(float value) { volume = value; }

    bool loop = false;
    bool mute = false;
    int priority = 128;  // when there are too many sounds, those with the lowest number stay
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
