/*
 * Picks clips from a preset, either independently at random or in a shuffled order, and finds
 * presets by name.
 */
#include "foundation/audio/ClipPreset.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(ClipPreset);
ENGINE_TYPE(PresetsCollection);

engine::AudioClip* ClipPreset::GetRandomClip() const {
    if (clips.empty()) return nullptr;
    const engine::RandomForSounds sounds;
    return clips[static_cast<size_t>(engine::RandomInt(0, static_cast<int>(clips.size())))].Get();
}

engine::AudioClip* ClipPreset::GetNextClip() {
    // With one clip there is nothing to shuffle, and with none GetRandomClip() returns null, so
    // the Randomer is never asked while it is empty.
    if (clips.size() < 2) return GetRandomClip();
    const engine::RandomForSounds sounds;
    const int count = static_cast<int>(clips.size());
    // currentLength starts at -1, so the first call builds the order. A new number of clips
    // rebuilds it, which keeps the indices within clips.
    if (count != currentLength) random = Randomer(count);
    currentLength = count;
    return clips[static_cast<size_t>(random.GetRandomValue())].Get();
}

ClipPreset* PresetsCollection::GetPresetByName(std::string_view key) const {
    const auto isNone = [](const engine::Ref<ClipPreset>& preset) { return !preset; };
    if (std::ranges::any_of(presets, isNone)) return nullptr;
    const auto found = std::ranges::find(presets, key, [](const engine::Ref<ClipPreset>& preset) {
        const std::string_view name = preset->GetName();
        // "Boss/Fire" is compared as "Fire". Without a slash rfind() returns npos, and npos + 1
        // wraps to 0, so the whole name is compared.
        return name.substr(name.rfind('/') + 1);
    });
    return found == presets.end() ? nullptr : found->Get();
}

}  // namespace foundation
