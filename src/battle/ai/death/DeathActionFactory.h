#pragma once

#include <memory>

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// Makes the action by which a unit dies, in the battle's pooled memory.
namespace DeathActionFactory {

// The kind of death depends on the unit's configuration.
std::shared_ptr<BaseAction> FetchDeathAction(GameFrame& frame, const EntityRef& entityRef);
std::shared_ptr<BaseAction> FetchFrostDeathAction(GameFrame& frame, const EntityRef& entityRef);

}  // namespace DeathActionFactory
}  // namespace battle
