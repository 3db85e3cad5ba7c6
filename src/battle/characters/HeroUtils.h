#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <span>
#include <string_view>

#include "battle/characters/HeroEnum.h"

namespace battle {

class EntityConfig;

enum class HeroClassEnum : int32_t {
    Unknown = -1,
    Knight = 1,
    Axeman,
    Rogue,
    Fire_Mage,
    Arbalester,
    Archer,
    Frost_Mage,
    Healer,
    GoldHero = 1000,
    GoldRunner = 1001,
    Pet = 2000,
};
BOOST_DESCRIBE_ENUM(HeroClassEnum, Unknown, Knight, Axeman, Rogue, Fire_Mage, Arbalester, Archer, Frost_Mage,
                    Healer, GoldHero, GoldRunner, Pet)

namespace HeroUtils {

// The eight heroes of the first race, from Knight to Healer.
std::span<const HeroEnum> BaseHeroes();
// All heroes by race, then the pets. No gold carriers.
std::span<const HeroEnum> AllHeroes();
// AllHeroes without the pets: the order of the hero inventory.
std::span<const HeroEnum> InventoryHeroes();

// Returns false, and sets "type" to Unknown, for an unknown name. The first letter may be lower case.
bool TryParseType(std::string_view heroName, HeroEnum& type);
HeroEnum ParseType(std::string_view heroName);
HeroClassEnum GetHeroClass(HeroEnum type);

bool IsHero(const EntityConfig& config);
bool IsKnight(const EntityConfig& config);
bool IsAxeman(const EntityConfig& config);
bool IsRogue(const EntityConfig& config);
bool IsFireMage(const EntityConfig& config);
bool IsArbalester(const EntityConfig& config);
bool IsArcher(const EntityConfig& config);
bool IsFrostMage(const EntityConfig& config);
bool IsHealer(const EntityConfig& config);
bool IsGoldHero(const EntityConfig& config);
bool IsGoldRunner(const EntityConfig& config);
// Whether the unit is a gold hero or a gold runner.
bool IsGoldStaff(const EntityConfig& config);
bool IsPet(const EntityConfig& config);
bool IsSuccubChan(const EntityConfig& config);
bool HasLevelSkin(const EntityConfig& config);

}  // namespace HeroUtils
}  // namespace battle
