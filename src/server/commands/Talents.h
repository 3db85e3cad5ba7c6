#pragma once

#include "server/Call.h"

namespace server {

int32_t CountTalentPoints(Call& call);
// The talents' share of the player's power.
int32_t PowerOfTalents(Call& call);
// Removes points that have run out. Call it only between battles, because a battle uses the talents that its
// client was last told.
void EndTalents(Call& call);

}  // namespace server
