#pragma once

#include <boost/describe/enum.hpp>

namespace net {

// For which contest a medal was won.
enum class MedalType { SurvivalTournament, Arena };
BOOST_DESCRIBE_ENUM(MedalType, SurvivalTournament, Arena)

}  // namespace net
