#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// Contests that bring medals. Each has its own kind of medal.
enum class Contest { Duels, Survival };

// Returns the number of medals for a place at the end of a season.
int32_t MedalsFor(const std::vector<MedalRow>& rows, int64_t place);
// Gives medals, which wait until the player claims them.
void GiveMedals(Call& call, Contest contest, int32_t count);
int64_t WaitingMedals(Call& call, Contest contest);

}  // namespace server
