#pragma once

#include <memory>
#include <string_view>

#include "battle/characters/EntityConfig.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// What a unit sends out: of its level, so far ahead of it in a direction, and facing where it looks. The
// caller may change it before it is spawned.
std::shared_ptr<EntityConfig> MakeChild(GameFrame& frame, const EntityRef& maker, std::string_view name,
                                        const FPVector2& direction, FP distance);

// The level that the maker's configuration names for its children, or the maker's own.
int32_t GetSpawnLevel(const EntityConfig& maker);

// Whether there is a character of this name.
bool IsCharacter(std::string_view name);

// Lets it take part on its maker's side. Invalid when there is no such character, or no room for another
// unit.
EntityRef SpawnChild(GameFrame& frame, const EntityRef& maker, const std::shared_ptr<EntityConfig>& child);

}  // namespace battle
