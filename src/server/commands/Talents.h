#pragma once

#include "server/Call.h"

namespace server {

int32_t CountTalentPoints(Call& call);
// Their share in his power.
int32_t PowerOfTalents(Call& call);
// Takes away what has run out. Only between two battles: a battle begins with what its client was told
// before.
void EndTalents(Call& call);

}  // namespace server
