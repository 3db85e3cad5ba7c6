#pragma once

#include <boost/describe/enum.hpp>

namespace widgets {

// The kind of amount that a RewardSimple shows.
enum class ItemTypeEnum { Coin, Gem, Exp, Rating, Damage, Star, NY, SV };
BOOST_DESCRIBE_ENUM(ItemTypeEnum, Coin, Gem, Exp, Rating, Damage, Star, NY, SV)

}  // namespace widgets
