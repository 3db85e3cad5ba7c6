#pragma once

#include <memory>

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// These two store an action in a snapshot: the number of its class, then its fields. Reading throws for an
// unknown number and for an action of another unit.
void WriteAction(const BaseAction& action, IWriter& writer);
std::shared_ptr<BaseAction> ReadAction(GameFrame& frame, const EntityRef& unit, IReader& reader);

}  // namespace battle
