#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/resources/Asset.h"
#include "engine/sound/AudioClip.h"
#include "foundation/Randomer.h"

namespace foundation {

// A set of interchangeable sounds, one of which is played at a time.
class ClipPreset : public engine::Asset {
public:
    // A random clip, or null if there are none.
    engine::AudioClip* GetRandomClip() const;
    // Returns each clip once before any is repeated.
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

// Raised when a preset is played, for the logs of scripted runs.
inline engine::Event<const ClipPreset&> presetPlayed;

class PresetsCollection : public engine::Asset {
public:
    // Finds a preset by its name after the last "/", or returns null. A null entry makes all lookups fail.
    ClipPreset* GetPresetByName(std::string_view key) const;

private:
    std::vector<engine::Ref<ClipPreset>> presets;

    ENGINE_CLASS(PresetsCollection, (engine::Asset), (presets))
};

}  // namespace foundation
