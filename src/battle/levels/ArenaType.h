/*
 * Names the maps a duel can use. QuestInfo draws a random one from 1 to the last entry, so Random
 * must stay first, at 0.
 */
#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace battle {

// The maps of duels.
enum class ArenaType : int32_t {
    Random,
    ArenaDefault0,
    ArenaDefault1,
    ArenaForestDay,
    ArenaSand,
    ArenaSwamp,
    ArenaSnow,
    ArenaMagicForest,
    ArenaLava,
};
BOOST_DESCRIBE_ENUM(ArenaType, Random, ArenaDefault0, ArenaDefault1, ArenaForestDay, ArenaSand, ArenaSwamp,
                    ArenaSnow, ArenaMagicForest, ArenaLava)

}  // namespace battle
