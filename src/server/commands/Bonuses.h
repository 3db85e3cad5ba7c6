#pragma once

#include "server/commands/Battles.h"

namespace server {

// Whether a quest is the level of a bonus slot.
bool IsBonus(std::string_view quest);
// Ends its battle, and pays the collected share of the slot's gold, once.
void CompleteBonus(Call& call, const Battle& battle, const Result& result);
// For a client that left before it could close the slot itself.
void ClosePaidBonuses(Call& call);

}  // namespace server
