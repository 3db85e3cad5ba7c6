#pragma once

#include <memory>

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// Makes the action by which a unit dies. Its memory is the battle's and is used again.
namespace DeathActionFactory {

// The kind that the unit's configuration names.
std::shared_ptr<BaseAction> FetchDeathAction(GameFrame& frame, const EntityRef& entityRef);
std::shared_ptr<BaseAction> FetchFrostDeathAction(GameFrame& frame, const EntityRef& entityRef);

}  // namespace DeathActionFactory
}  // namespace battle
