/*
 * Numbers the clan emblems by their position in the enum, and describes them to Boost so that code
 * can convert between names and numbers.
 */
#pragma once

#include <boost/describe/enum.hpp>

namespace foundation {

// The emblems of clans. The server uses the same numbers.
// clang-format off
enum class ClanEmblemEnum {
    // Counting starts at icon_axe = 0, so Base is 15 and US is 26. Inserting, removing or sorting
    // names would shift the numbers after them.
    icon_axe, icon_clover, icon_cross, icon_crown, icon_crystal, icon_cup, icon_fist, icon_helmet, icon_leaf,
    icon_lilium, icon_shield, icon_skull, icon_star, icon_sun, icon_sword,
    Base, AU, BR, CN, GB, MX, NZ, PH, RU, TH, TR, US,
    icon_skull_king, icon_hunter, icon_dragon, icon_tower, icon_raven, icon_eye, icon_triden, icon_heart,
    icon_templar_cross, icon_beast, icon_evil_force_star, icon_assassin, icon_blood_trail, icon_spartacus,
    // KR is 42 and can't join the other countries above without renumbering. New emblems go after
    // icon_ape = 44, and also into the list below, or Boost won't know them.
    icon_varangian, KR, icon_rose, icon_ape,
};
// clang-format on
BOOST_DESCRIBE_ENUM(ClanEmblemEnum, icon_axe, icon_clover, icon_cross, icon_crown, icon_crystal, icon_cup,
                    icon_fist, icon_helmet, icon_leaf, icon_lilium, icon_shield, icon_skull, icon_star,
                    icon_sun, icon_sword, Base, AU, BR, CN, GB, MX, NZ, PH, RU, TH, TR, US, icon_skull_king,
                    icon_hunter, icon_dragon, icon_tower, icon_raven, icon_eye, icon_triden, icon_heart,
                    icon_templar_cross, icon_beast, icon_evil_force_star, icon_assassin, icon_blood_trail,
                    icon_spartacus, icon_varangian, KR, icon_rose, icon_ape)

}  // namespace foundation
