#pragma once

#include "engine/resources/Asset.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "foundation/audio/ClipPreset.h"

namespace foundation {

// The sounds of the interface. Every control that is heard refers to the one asset.
class UISoundPlayer : public engine::Asset {
public:
    void Play(ClipPreset* preset);
    // Also while sounds are switched off.
    void Play(engine::AudioClip* clip);

    bool active = true;

private:
    engine::Ref<engine::AudioGroup> soundMixer;
    engine::Ref<engine::AudioSource> audioSource;

    ENGINE_CLASS(UISoundPlayer, (engine::Asset), (active, soundMixer))
};

}  // namespace foundation
