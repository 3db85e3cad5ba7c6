#pragma once

#include <string>

#include "server/Call.h"

namespace server {

// What the player's talents add in battle, as the client and a battle's record name it: an object.
std::string TalentsInBattle(Call& call);
int32_t CountTalentPoints(Call& call);
// Their share in his power.
int32_t PowerOfTalents(Call& call);
// Takes away what has run out. Only between two battles: a battle begins with what its client was told before.
void EndTalents(Call& call);

}  // namespace server
