/*
 * Finds a league's group by position, so both enums must keep their order.
 */
#pragma once

#include <boost/describe/enum.hpp>

#include "battle/levels/LeagueType.h"

namespace net {

// Groups of three leagues each.
enum class LeagueGroupType { GRAY, GREEN, BLUE, EPIC, LEGEND, MASTER };
BOOST_DESCRIBE_ENUM(LeagueGroupType, GRAY, GREEN, BLUE, EPIC, LEGEND, MASTER)

constexpr LeagueGroupType GroupOf(battle::LeagueType league) {
    // Leagues 3 to 5 give GREEN.
    return static_cast<LeagueGroupType>(static_cast<int>(league) / 3);
}

}  // namespace net
