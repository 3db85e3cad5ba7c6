#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// Weeks begin on Sunday. Tournaments begin on Monday, because Sunday is for the results.
int64_t WeekAt(int64_t time);
int64_t EndOfWeek(int64_t week);

// Whether the player is in a survival tournament, which adds boosters to their runs.
bool IsInSurvivalTournament(Call& call);
// Gives the player's medals if the tournament has ended.
void EndSurvivalTournament(Call& call);
// Counts the distance of a run for the tournament.
void CountDistance(Call& call, int32_t metres);

}  // namespace server
