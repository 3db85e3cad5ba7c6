#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

// The looks of heroes: five that come with their levels, and others that have names of their own.
namespace meta::HeroSkins {

constexpr int32_t MaxSkinIndex = 4;

// "Skins/Knight_3", or the one that stands in for a look that there isn't.
std::string GetCharacterBaseSkinPath(std::string_view name, std::string_view folder, int32_t index);
// The first level with this look.
int32_t GetLevelBySkinIndex(int32_t index);

// The painted figures of the hero's screens.
const engine::SceneObject* GetShopSkinTemplate(std::string_view kind, int32_t level);
const engine::SceneObject* GetShopSkinTemplate(int32_t index, std::string_view kind);
// None when there is no such skin.
const engine::SceneObject* GetShopSkinTemplate(std::string_view skin);
// The bodies that battles have.
const engine::SceneObject* GetGameSkinTemplate(std::string_view kind, int32_t level);

}  // namespace meta::HeroSkins
