/*
 * Finds the templates of hero skins in one of two folders, by a kind and a skin index that usually
 * comes from a level. Lookups by kind fall back to the default skin if the index is out of range
 * or the resource doesn't exist. The lookup by a skin's own name returns null instead, so its
 * callers have to check.
 */
#include "meta/heroes/HeroSkins.h"

#include <array>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "presentation/bodies/VisualFactorySystem.h"

using presentation::VisualFactorySystem;

namespace meta::HeroSkins {

namespace {

constexpr std::string_view defaultSkin = "Skins/Default_0";
constexpr std::string_view shopFolder = "ShopSkins/";

const engine::SceneObject* Load(const std::string& path) {
    engine::Resources& resources = engine::Engine::Get().resources;
    return resources.Load<engine::SceneObject>(resources.Has(path) ? path : defaultSkin);
}

}  // namespace

std::string GetCharacterBaseSkinPath(std::string_view name, std::string_view folder, int32_t index) {
    if (index < 0 || index > MaxSkinIndex) return std::string(defaultSkin);
    return std::string(folder) + VisualFactorySystem::GetCharacterBaseSkinName(name, index);
}

int32_t GetLevelBySkinIndex(int32_t index) {
    // Needs an entry for each index up to MaxSkinIndex, since missing ones would be 0. Index 3,
    // for example, gives level 4.
    constexpr std::array<int32_t, MaxSkinIndex + 1> levels{0, 1, 2, 4, 9};
    return index < 0 || index > MaxSkinIndex ? 0 : levels[static_cast<size_t>(index)];
}

// This overload and the next differ only in the order of their arguments. Here the number is a
// level and is converted, while there it is already an index, so swapped arguments compile but can
// pick another skin.
const engine::SceneObject* GetShopSkinTemplate(std::string_view kind, int32_t level) {
    return GetShopSkinTemplate(VisualFactorySystem::GetSkinIndex(level), kind);
}

const engine::SceneObject* GetShopSkinTemplate(int32_t index, std::string_view kind) {
    return Load(GetCharacterBaseSkinPath(kind, shopFolder, index));
}

const engine::SceneObject* GetShopSkinTemplate(std::string_view skin) {
    engine::Resources& resources = engine::Engine::Get().resources;
    const std::string path = std::string(shopFolder).append(skin);
    return resources.Has(path) ? resources.Load<engine::SceneObject>(path) : nullptr;
}

const engine::SceneObject* GetGameSkinTemplate(std::string_view kind, int32_t level) {
    return Load(GetCharacterBaseSkinPath(kind, "Skins/", VisualFactorySystem::GetSkinIndex(level)));
}

}  // namespace meta::HeroSkins
