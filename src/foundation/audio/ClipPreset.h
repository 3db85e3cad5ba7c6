#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/resources/Asset.h"
#include "engine/sound/AudioClip.h"
#include "foundation/Randomer.h"

namespace foundation {

// Sounds that may stand for each other.
class ClipPreset : public engine::Asset {
public:
    // Any of them, or none when there are none.
    engine::AudioClip* GetRandomClip() const;
    // Each once before any comes again.
    engine::AudioClip* GetNextClip();

    void SetClips(std::vector<engine::Ref<engine::AudioClip>> value) { clips = std::move(value); }

    // How long a sound counts as playing, in seconds; 0 takes the clip's own length.
    float GetLength() const { return length; }

private:
    float length = 0;
    std::vector<engine::Ref<engine::AudioClip>> clips;
    Randomer random;
    int currentLength = -1;

    ENGINE_CLASS(ClipPreset, (engine::Asset), (clips, length))
};

// Tells what is played, for whoever writes it down.
inline engine::Event<const ClipPreset&> presetPlayed;

class PresetsCollection : public engine::Asset {
public:
    // By the last part of its name. None in a collection with gaps.
    ClipPreset* GetPresetByName(std::string_view key) const;

private:
    std::vector<engine::Ref<ClipPreset>> presets;

    ENGINE_CLASS(PresetsCollection, (engine::Asset), (presets))
};

}  // namespace foundation
