#pragma once

#include <memory>

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// An action in a snapshot: the number of its class, then its record. Reading refuses a number that no action
// has, and an action of another unit.
void WriteAction(const BaseAction& action, IWriter& writer);
std::shared_ptr<BaseAction> ReadAction(GameFrame& frame, const EntityRef& unit, IReader& reader);

}  // namespace battle
