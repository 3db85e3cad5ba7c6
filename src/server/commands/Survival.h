#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// From 0. Behind the last one the player's runs are those of a season.
inline constexpr int32_t seasonStage = 6;
int32_t StageOf(Call& call);
// He has asked for a run before the end of that week, and may still bring it to its end: his client has built
// it from what it knew then, and nothing of that may change. For that the next week waits a day at most.
bool IsRunAwaited(Call& call, int64_t week);

}  // namespace server
