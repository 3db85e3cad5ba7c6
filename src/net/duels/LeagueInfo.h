#pragma once

#include <cstdint>

#include "battle/levels/LeagueType.h"
#include "foundation/account/ChestTypeEnum.h"

namespace net {

// What the game knows of one league.
struct LeagueInfo {
    battle::LeagueType leagueType{};
    // Its ratings: outside of them a player leaves it.
    int32_t exitMinRating = 0;
    int32_t exitMaxRating = 0;
    foundation::ChestTypeEnum chestType{};
    int32_t battles = 0;
    // Where a player enters it from below, and from above.
    int32_t enterMinRating = 0;
    int32_t enterMaxRating = 0;
};

}  // namespace net
