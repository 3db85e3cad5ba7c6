#pragma once

#include "battle/levels/GameType.h"
#include "server/Call.h"

namespace server {

// Whether a player has activated energy x3. It is for one battle of the mode, whichever he fights next, and
// lasts until one reports that it used it. One that was left before has cost and brought nothing.
bool HasEnergyX3(Call& call, battle::GameType mode);
void UseEnergyX3(Call& call, battle::GameType mode);

}  // namespace server
