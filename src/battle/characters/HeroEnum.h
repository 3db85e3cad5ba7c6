/*
 * Numbers the kinds of hero and describes them to Boost.Describe, which makes their names
 * available to code. A new enumerator must also be added to the macro's list, or it compiles but
 * stays invisible to reflection.
 */
#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace battle {

// The kinds of hero: four races of eight classes, the gold carriers and the pets. Data files use these names.
enum class HeroEnum : int32_t {
    Unknown = -1,
    // Each race lists the classes in the same order, so the same class lies 8 apart: Rogue is 3,
    // BrakkaRogue 11, DarkRogue 19 and ElfRogue 27. Inserting a name here would shift the values
    // after it, up to ElfHealer.
    Knight = 1,
    Axeman,
    Rogue,
    Fire_Mage,
    Arbalester,
    Archer,
    Frost_Mage,
    Healer,
    BrakkaKnight,
    BrakkaAxeman,
    BrakkaRogue,
    BrakkaFire_Mage,
    BrakkaArbalester,
    BrakkaArcher,
    BrakkaFrost_Mage,
    BrakkaHealer,
    DarkKnight,
    DarkAxeman,
    DarkRogue,
    DarkFire_Mage,
    DarkArbalester,
    DarkArcher,
    DarkFrost_Mage,
    DarkHealer,
    ElfKnight,
    ElfAxeman,
    ElfRogue,
    ElfFire_Mage,
    ElfArbalester,
    ElfArcher,
    ElfFrost_Mage,
    ElfHealer,
    GoldHero = 1000,
    GoldRunner = 1001,
    Santa = 2000,
    Snowman = 2001,
    SuccubChan = 2002,
};
BOOST_DESCRIBE_ENUM(HeroEnum, Unknown, Knight, Axeman, Rogue, Fire_Mage, Arbalester, Archer, Frost_Mage,
                    Healer, BrakkaKnight, BrakkaAxeman, BrakkaRogue, BrakkaFire_Mage, BrakkaArbalester,
                    BrakkaArcher, BrakkaFrost_Mage, BrakkaHealer, DarkKnight, DarkAxeman, DarkRogue,
                    DarkFire_Mage, DarkArbalester, DarkArcher, DarkFrost_Mage, DarkHealer, ElfKnight,
                    ElfAxeman, ElfRogue, ElfFire_Mage, ElfArbalester, ElfArcher, ElfFrost_Mage, ElfHealer,
                    GoldHero, GoldRunner, Santa, Snowman, SuccubChan)

}  // namespace battle
