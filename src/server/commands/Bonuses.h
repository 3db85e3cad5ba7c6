#pragma once

#include "server/commands/Battles.h"

namespace server {

// Whether a quest is the level of a bonus slot.
bool IsBonus(std::string_view quest);
// Finishes a bonus battle, and pays the collected share of the slot's gold. Each slot pays only once.
void CompleteBonus(Call& call, const Battle& battle, const Result& result);
// Closes slots that were won. Clients close them by CompleteBonusQuest, unless they disconnect before.
void ClosePaidBonuses(Call& call);

}  // namespace server
