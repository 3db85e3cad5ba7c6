#pragma once

#include "engine/resources/Asset.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "foundation/audio/ClipPreset.h"

namespace foundation {

// Plays the sounds of the interface. All controls refer to the same asset.
class UISoundPlayer : public engine::Asset {
public:
    void Play(ClipPreset* preset);
    // Ignores "active", unlike the overload for presets.
    void Play(engine::AudioClip* clip);

    bool active = true;

private:
    engine::Ref<engine::AudioGroup> soundMixer;
    engine::Ref<engine::AudioSource> audioSource;

    ENGINE_CLASS(UISoundPlayer, (engine::Asset), (active, soundMixer))
};

}  // namespace foundation
