/*
 * Admits a clip if both limits allow it and books it for its playing time, which Update() counts
 * down before it frees the place.
 */
#include "foundation/audio/SoundChecker.h"

#include "engine/Engine.h"

namespace foundation {

engine::AudioClip* SoundChecker::CheckSound(ClipPreset* preset) {
    if (!preset || static_cast<int>(data.size()) >= maxSounds) return nullptr;
    // This advances the preset's order, so a clip refused below is passed over, and the next call
    // tries the following one.
    engine::AudioClip* clip = preset->GetNextClip();
    if (!clip) return nullptr;
    int& count = dictionary[clip->GetName()];
    if (count >= maxIdenticalSounds) return nullptr;
    count++;
    data.push_back({clip->GetName(), preset->GetLength() > 0 ? preset->GetLength() : clip->GetLength()});
    return clip;
}

void SoundChecker::Update() {
    const float passed = engine::Engine::Get().time.frame;
    std::erase_if(data, [&](CustomAudioClip& clip) {
        clip.timeline -= passed;
        if (clip.timeline > 0) return false;
        dictionary[clip.name]--;
        return true;
    });
}

}  // namespace foundation
