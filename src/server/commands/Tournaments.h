#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// From Sunday to Sunday. Tournaments are played from Monday on: the first day is for results.
int64_t WeekAt(int64_t time);
int64_t EndOfWeek(int64_t week);

// As the player's client knows it: his runs have other boosters then.
bool IsInSurvivalTournament(Call& call);
// Who has come to its end has his medals from now on.
void EndSurvivalTournament(Call& call);
// A run has come so far.
void CountDistance(Call& call, int32_t metres);

}  // namespace server
