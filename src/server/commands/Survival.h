#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// Stages count from 0. From this one on, the player's runs belong to seasons.
inline constexpr int32_t seasonStage = 6;
int32_t StageOf(Call& call);
// Whether the player has requested a run before the end of this week, and may still finish it. The client has
// built it from data that mustn't change meanwhile, so the next week waits for it, but at most a day.
bool IsRunAwaited(Call& call, int64_t week);

}  // namespace server
