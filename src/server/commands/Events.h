#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// Dresses an opponent in winter clothes during the winter event. The clothes stay on when the event ends.
void DressOpponent(Call& call, int64_t opponent);
bool IsDressed(Call& call, int64_t opponent);
bool IsWinter(Call& call);
// The number of the winter event that began last; 0 before the first.
int64_t WinterRound(Call& call);
// Pays event points for a duel's stars while an event lasts, and writes them into the open reward.
void PayEventPoints(Call& call, int32_t stars);

}  // namespace server
