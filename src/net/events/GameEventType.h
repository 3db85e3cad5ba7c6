#pragma once

#include <boost/describe/enum.hpp>

namespace net {

// Which event a widget follows.
enum class GameEventType { STARS, SURVIVAL, BOSSCLAN, CLAN_TOURNAMENT };
BOOST_DESCRIBE_ENUM(GameEventType, STARS, SURVIVAL, BOSSCLAN, CLAN_TOURNAMENT)

}  // namespace net
