#pragma once

#include "battle/levels/GameType.h"
#include "server/Call.h"

namespace server {

// Whether a player has activated energy x3. It is for one battle of the mode, whichever he fights next, and
// lasts until one that used it is over.
bool HasEnergyX3(Call& call, battle::GameType mode);
void UseEnergyX3(Call& call, battle::GameType mode);

}  // namespace server
