#pragma once

#include <boost/describe/enum.hpp>

namespace net {

// The event that a widget shows.
enum class GameEventType { STARS, SURVIVAL, BOSSCLAN, CLAN_TOURNAMENT };
BOOST_DESCRIBE_ENUM(GameEventType, STARS, SURVIVAL, BOSSCLAN, CLAN_TOURNAMENT)

}  // namespace net
