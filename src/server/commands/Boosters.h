#pragma once

#include "battle/levels/GameType.h"
#include "server/Call.h"

namespace server {

// Whether the player has activated the booster "energy x3" for a mode. An activation lasts until a battle of
// the mode reports its use, so abandoned battles cost nothing.
bool HasEnergyX3(Call& call, battle::GameType mode);
void UseEnergyX3(Call& call, battle::GameType mode);

}  // namespace server
