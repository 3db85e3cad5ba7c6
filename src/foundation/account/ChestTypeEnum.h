#pragma once

#include <boost/describe/enum.hpp>

namespace foundation {

// The chests of the game, with the server's numbers.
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
