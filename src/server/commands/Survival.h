#pragma once

#include <cstdint>

#include "server/Call.h"

namespace server {

// Stages count from 0. From this one on, the player's runs belong to seasons.
inline constexpr int32_t seasonStage = 6;
int32_t StageOf(Call& call);

}  // namespace server
