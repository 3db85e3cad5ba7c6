#pragma once

#include <boost/describe/enum.hpp>

namespace net {

// From the highest rank to the lowest.
enum class ClanRankEnum { LEADER, LEADER_VICE, GENERAL, OFFICER, VETERAN, SOLDIER, NOOB };
BOOST_DESCRIBE_ENUM(ClanRankEnum, LEADER, LEADER_VICE, GENERAL, OFFICER, VETERAN, SOLDIER, NOOB)

}  // namespace net
