#pragma once

#include <memory>

#include "battle/ai/BaseAction.h"

namespace battle {

// An action in a snapshot: the number of its class, then its record. Reading refuses a number that no action
// has.
void WriteAction(const BaseAction& action, IWriter& writer);
std::shared_ptr<BaseAction> ReadAction(GameFrame& frame, IReader& reader);

}  // namespace battle
