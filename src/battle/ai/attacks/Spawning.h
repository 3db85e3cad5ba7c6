#pragma once

#include <memory>
#include <string_view>

#include "battle/characters/EntityConfig.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// Makes the configuration of a unit that "maker" creates, such as a thrown spear. It has its maker's level
// and facing, and starts at "distance" from it. The caller may change it before SpawnChild().
std::shared_ptr<EntityConfig> MakeChild(GameFrame& frame, const EntityRef& maker, std::string_view name,
                                        const FPVector2& direction, FP distance);

// The level of the units that "maker" creates: its spawn_entity_level, or else its own level.
int32_t GetSpawnLevel(const EntityConfig& maker);

// Whether there is a character of this name.
bool IsCharacter(std::string_view name);

// Creates the unit on its maker's side. Returns an invalid reference when there is no such character, or no
// room for another unit.
EntityRef SpawnChild(GameFrame& frame, const EntityRef& maker, const std::shared_ptr<EntityConfig>& child);

}  // namespace battle
