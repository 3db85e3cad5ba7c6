#pragma once

#include <memory>

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

namespace battle {

// The logic of a hero's class, or null for other units.
std::unique_ptr<BaseSpellCastLogic> CreateSpellCastLogic(const EntityRef& hero, const EntityConfig& config,
                                                         AgentType side);
// An empty logic, to be read from a snapshot, or null for an unknown type.
std::unique_ptr<BaseSpellCastLogic> CreateSpellCastLogic(RegisteredType type);

}  // namespace battle
