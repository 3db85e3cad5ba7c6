#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// What brings medals, each of a kind of its own.
enum class Contest { Duels, Survival };

// By the place at a season's end.
int32_t MedalsFor(const std::vector<MedalRow>& rows, int64_t place);
// They wait until the player takes them.
void GiveMedals(Call& call, Contest contest, int32_t count);
int64_t WaitingMedals(Call& call, Contest contest);

}  // namespace server
