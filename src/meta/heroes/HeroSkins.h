#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

// The skins of heroes: five that come with their levels, and others with names of their own.
namespace meta::HeroSkins {

constexpr int32_t MaxSkinIndex = 4;

// Returns a path like "Skins/Knight_3", or that of a default skin if the index is out of range.
std::string GetCharacterBaseSkinPath(std::string_view name, std::string_view folder, int32_t index);
// The first level with this skin.
int32_t GetLevelBySkinIndex(int32_t index);

// The painted figure for the menus, by the hero's level or by the skin's index.
const engine::SceneObject* GetShopSkinTemplate(std::string_view kind, int32_t level);
const engine::SceneObject* GetShopSkinTemplate(int32_t index, std::string_view kind);
// Null if there is no such skin.
const engine::SceneObject* GetShopSkinTemplate(std::string_view skin);
// The figure that the hero has in battles.
const engine::SceneObject* GetGameSkinTemplate(std::string_view kind, int32_t level);

}  // namespace meta::HeroSkins
