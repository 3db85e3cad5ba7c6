#pragma once

#include <boost/describe/enum.hpp>

namespace foundation {

// The kinds of chests. The server uses the same numbers.
enum class ChestTypeEnum {
    StarGray,
    ShopGreen,
    ShopBlue,
    ShopEpic,
    ArenaGray,
    ArenaGreen,
    ArenaBlue,
    ArenaEpic,
    ShopLegendary,
    ArenaLegendary,
    StarGreen,
    StarBlue,
    StarEpic,
    GiftBox,
    ShopLegend,
};
BOOST_DESCRIBE_ENUM(ChestTypeEnum, StarGray, ShopGreen, ShopBlue, ShopEpic, ArenaGray, ArenaGreen, ArenaBlue,
                    ArenaEpic, ShopLegendary, ArenaLegendary, StarGreen, StarBlue, StarEpic, GiftBox,
                    ShopLegend)

}  // namespace foundation
