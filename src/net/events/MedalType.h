#pragma once

#include <boost/describe/enum.hpp>

namespace net {

// The contest in which a medal was won.
enum class MedalType { SurvivalTournament, Arena };
BOOST_DESCRIBE_ENUM(MedalType, SurvivalTournament, Arena)

}  // namespace net
