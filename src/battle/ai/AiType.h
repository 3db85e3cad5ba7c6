/*
 * Numbers the behaviours that AiFactory looks up in its mob table, and describes them to
 * Boost.Describe so that their names can be listed at compile time. An existing number must keep
 * its meaning; a new behaviour needs an unused number, an entry in the description and a row in
 * the table.
 */
#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace battle {

// The behaviours of all units except heroes. Saved battles and levels contain the numbers.
enum class AiType : int32_t {
    // Starts the count so that MeleeOnMove is 0.
    Nothing = -1,
    MeleeOnMove,
    Range,
    GoldThief,
    RetreatingRange,
    MeleeOnPlace,
    SimpleDragon,
    RangeOnPlace,
    GoblinRider,
    SmallGolem,
    BigGolem,
    Genie,
    GoblinPlane,
    // GoblinPlane is 11, so 12 stays unused. Without the explicit 13, Barrel and the entries up to
    // LavaGolemBoss, now 54, would move down by one.
    Barrel = 13,
    GoblinShaman,
    GoblinSuicide,
    RedDragon,
    GreenDragon,
    BlueDragon,
    BossGolem,
    GenieBoss,
    OgreBoss1,
    OgreBoss3,
    FrogWarrior,
    SwampSwordMan,
    SwampSpearMan0,
    FrogMask,
    FrogShaman,
    SwampSpider,
    SwampBeetle,
    SwampMonster,
    SwampSpearMan1,
    DarkKnight,
    BurningPuddle,
    Scoffer,
    LavaWyvern,
    Succubus,
    SnowGoblin1,
    SnowWyvern,
    SnowGoblin2,
    Corpse,
    SnowShaman,
    SnowTroll,
    Snowball,
    Yeti,
    Ravager,
    Portal,
    FireVortex,
    FrostWall,
    DamageWave,
    Kelgon,
    Trigger,
    FireSphere,
    BossFireSphere,
    LavaGolemBoss,
    // Leaves 55 to 290 free for entries after LavaGolemBoss.
    CirclingBeetle = 291,
    Idle = 1000,
    Dummy,
};
// Repeats every name, since Boost.Describe only knows what is listed; the list is split because
// the macro takes a limited number of arguments.
BOOST_DESCRIBE_ENUM_BEGIN(AiType)
BOOST_DESCRIBE_PP_FOR_EACH(BOOST_DESCRIBE_ENUM_ENTRY, AiType, Nothing, MeleeOnMove, Range, GoldThief,
                           RetreatingRange, MeleeOnPlace, SimpleDragon, RangeOnPlace, GoblinRider, SmallGolem,
                           BigGolem, Genie, GoblinPlane, Barrel, GoblinShaman, GoblinSuicide, RedDragon,
                           GreenDragon, BlueDragon, BossGolem, GenieBoss, OgreBoss1, OgreBoss3, FrogWarrior,
                           SwampSwordMan, SwampSpearMan0, FrogMask, FrogShaman, SwampSpider, SwampBeetle)
BOOST_DESCRIBE_PP_FOR_EACH(BOOST_DESCRIBE_ENUM_ENTRY, AiType, SwampMonster, SwampSpearMan1, DarkKnight,
                           BurningPuddle, Scoffer, LavaWyvern, Succubus, SnowGoblin1, SnowWyvern, SnowGoblin2,
                           Corpse, SnowShaman, SnowTroll, Snowball, Yeti, Ravager, Portal, FireVortex,
                           FrostWall, DamageWave, Kelgon, Trigger, FireSphere, BossFireSphere, LavaGolemBoss,
                           CirclingBeetle, Idle, Dummy)
BOOST_DESCRIBE_ENUM_END(AiType)

}  // namespace battle
