/*
 * Numbers six tiers of three steps each, III before II before I, from 0 to 17: GREEN_II is 4.
 * Inserting a league would renumber those after it.
 */
#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace battle {

// The leagues of the duels, from the lowest.
enum class LeagueType : int32_t {
    GRAY_III,
    GRAY_II,
    GRAY_I,
    GREEN_III,
    GREEN_II,
    GREEN_I,
    BLUE_III,
    BLUE_II,
    BLUE_I,
    EPIC_III,
    EPIC_II,
    EPIC_I,
    LEGEND_III,
    LEGEND_II,
    LEGEND_I,
    MASTER_III,
    MASTER_II,
    MASTER_I,
};
BOOST_DESCRIBE_ENUM(LeagueType, GRAY_III, GRAY_II, GRAY_I, GREEN_III, GREEN_II, GREEN_I, BLUE_III, BLUE_II,
                    BLUE_I, EPIC_III, EPIC_II, EPIC_I, LEGEND_III, LEGEND_II, LEGEND_I, MASTER_III, MASTER_II,
                    MASTER_I)

}  // namespace battle
