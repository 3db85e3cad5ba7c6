#pragma once

#include <boost/describe/enum.hpp>

namespace widgets {

// What a row of a reward shows.
enum class ItemTypeEnum { Coin, Gem, Exp, Rating, Damage, Star, NY, SV };
BOOST_DESCRIBE_ENUM(ItemTypeEnum, Coin, Gem, Exp, Rating, Damage, Star, NY, SV)

}  // namespace widgets
