#pragma once

#include <cstdint>

#include "battle/levels/LeagueType.h"
#include "foundation/account/ChestTypeEnum.h"

namespace net {

// The rules of a league.
struct LeagueInfo {
    battle::LeagueType leagueType{};
    // The range of ratings in which a player stays in the league.
    int32_t exitMinRating = 0;
    int32_t exitMaxRating = 0;
    foundation::ChestTypeEnum chestType{};
    int32_t battles = 0;
    // The ratings at which a player enters the league from below and from above.
    int32_t enterMinRating = 0;
    int32_t enterMaxRating = 0;
};

}  // namespace net
