#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// Of a new list of opponents, one wears winter clothes during that event. He keeps them.
void DressOpponent(Call& call, int64_t opponent);
bool IsDressed(Call& call, int64_t opponent);
// The number of the winter event that began last; 0 before the first.
int64_t WinterRound(Call& call);
// Duels bring points while an event lasts. They are written into the reward.
void PayEventPoints(Call& call, int32_t stars);

}  // namespace server
