/*
 * Copies the hit lists of the loaded storage into two maps, keyed by skin or character name, and
 * answers lookups from them. A lookup tries its keys in order, from the most specific to the most
 * general. If the storage can't be loaded, the maps stay empty and the lookups return null.
 */
#include "presentation/effects/HitSystem.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"

namespace presentation {
namespace {

template <class Hits>
void Add(const std::vector<HitSource>& sources, Hits& hits) {
    // If a key occurs more than once, its first source wins, because emplace keeps an existing
    // entry.
    for (const HitSource& source : sources)
        for (const std::string& key : source.Keys) hits.emplace(key, source.Hit);
}

template <class Hits>
const FXEntity* Find(const Hits& hits, std::initializer_list<std::string_view> keys) {
    // The first key that is present decides, even if its effect is empty.
    for (std::string_view key : keys)
        if (const auto hit = hits.find(key); hit != hits.end()) return hit->second.Get();
    return nullptr;
}

}  // namespace

HitSystem::HitSystem()
    : resourcesStorage(
          engine::Engine::Get().resources.Load<ResourcesStorage>(ResourcesStorage::StoragePath)) {
    if (!resourcesStorage) return;
    Add(resourcesStorage->HitsStorage, hits);
    Add(resourcesStorage->SpellHitsStorage, spellHits);
}

// Only the constructor fills the maps, so GetHit and GetSpellHit return null from here on.
void HitSystem::Deactivate() {
    hits.clear();
    spellHits.clear();
}

const FXEntity* HitSystem::GetHit(std::string_view heroSkin, std::string_view heroName) const {
    return Find(hits, {heroSkin, heroName, DefaultKey});
}

// Unlike GetHit, this has no default, so the caller has to expect null for an unlisted hero.
const FXEntity* HitSystem::GetSpellHit(std::string_view heroSkin, std::string_view heroName) const {
    return Find(spellHits, {heroSkin, heroName});
}

const FXEntity* HitSystem::GetSpellReadyFX(int32_t index) const {
    if (!resourcesStorage || resourcesStorage->spellReadyFX.empty()) return nullptr;
    const auto& effects = resourcesStorage->spellReadyFX;
    // With three effects, index 5 gives the last one and -1 the first. The list must not be empty
    // here, or the upper bound of the clamp would be below the lower one.
    return effects[static_cast<size_t>(std::clamp<int64_t>(index, 0, std::ssize(effects) - 1))].Get();
}

}  // namespace presentation
