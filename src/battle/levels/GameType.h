/*
 * Names the kinds of battle; a quest created for a duel gets arena.
 */
#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace battle {

enum class GameType : int32_t { campaign, adventure, arena, bonus, survival, clanBoss, unknown };
BOOST_DESCRIBE_ENUM(GameType, campaign, adventure, arena, bonus, survival, clanBoss, unknown)

}  // namespace battle
