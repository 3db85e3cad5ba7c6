#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// From 0. Behind the last one the player's runs are those of a season.
inline constexpr int32_t seasonStage = 6;
int32_t StageOf(Call& call);
// He has asked for a run, which his client builds from what it knows by now: nothing of that may change, for
// an hour at most.
bool IsRunAwaited(Call& call);

}  // namespace server
