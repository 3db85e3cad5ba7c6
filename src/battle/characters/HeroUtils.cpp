/*
 * Lays out the hero tables at compile time and converts between hero names, hero numbers and
 * classes. The numbers 1 to 32 hold four races of eight classes each, in the order of
 * HeroClassEnum; both the table of all heroes and GetHeroClass() rest on that layout. The span
 * functions return views of constant tables, which last as long as the program. The tests on an
 * EntityConfig only read its hero type or its class.
 */
#include "battle/characters/HeroUtils.h"

#include <algorithm>
#include <array>

#include "base/text/EnumNames.h"
#include "battle/characters/EntityConfig.h"

namespace battle::HeroUtils {
namespace {

constexpr int32_t classCount = 8;
constexpr int32_t heroCount = 32;

constexpr auto allHeroes = [] {
    using enum HeroClassEnum;
    constexpr HeroClassEnum order[classCount] = {Knight,     Axeman, Arbalester, Fire_Mage,
                                                 Frost_Mage, Archer, Rogue,      Healer};
    // The three extra places are for the pets set after the loop. Another pet needs another place.
    std::array<HeroEnum, heroCount + 3> heroes{};
    for (int32_t i = 0; i < heroCount; i++) {
        const int32_t race = i / classCount;
        // Class numbers start at 1, so the first hero gets number 1. For i = 10, race is 1 and
        // order[2] is Arbalester, 5, which gives 1 * 8 + 5 = 13.
        heroes[i] = static_cast<HeroEnum>(race * classCount + static_cast<int32_t>(order[i % classCount]));
    }
    heroes[heroCount] = HeroEnum::Santa;
    heroes[heroCount + 1] = HeroEnum::Snowman;
    heroes[heroCount + 2] = HeroEnum::SuccubChan;
    return heroes;
}();

constexpr HeroEnum baseHeroes[] = {HeroEnum::Knight,     HeroEnum::Axeman,     HeroEnum::Rogue,
                                   HeroEnum::Fire_Mage,  HeroEnum::Arbalester, HeroEnum::Archer,
                                   HeroEnum::Frost_Mage, HeroEnum::Healer};

bool IsClass(const EntityConfig& config, HeroClassEnum heroClass) { return config.HeroClass() == heroClass; }

}  // namespace

std::span<const HeroEnum> BaseHeroes() { return baseHeroes; }
std::span<const HeroEnum> AllHeroes() { return allHeroes; }
// This relies on the pets standing last in the table.
std::span<const HeroEnum> InventoryHeroes() { return AllHeroes().first(heroCount); }

bool TryParseType(std::string_view heroName, HeroEnum& type) {
    auto found = base::EnumFromName<HeroEnum>(heroName);
    // The exact name has priority. The test for an empty name must come before the access to its
    // first letter.
    if (!found && !heroName.empty() && heroName[0] >= 'a' && heroName[0] <= 'z') {
        std::string upper(heroName);
        upper[0] = static_cast<char>(upper[0] - 'a' + 'A');
        found = base::EnumFromName<HeroEnum>(upper);
    }
    type = found.value_or(HeroEnum::Unknown);
    return found.has_value();
}

HeroEnum ParseType(std::string_view heroName) {
    // Needs no initial value, because TryParseType() also sets it when it fails.
    HeroEnum type;
    TryParseType(heroName, type);
    return type;
}

HeroClassEnum GetHeroClass(HeroEnum type) {
    const auto number = static_cast<int32_t>(type);
    // Reverses the numbering of the table: 13 gives 12 % 8 + 1 = 5, Arbalester. Without the
    // subtraction, the Healer's 8 would give class 1.
    if (number >= 1 && number <= heroCount) return static_cast<HeroClassEnum>((number - 1) % classCount + 1);
    switch (type) {
        case HeroEnum::GoldHero:
            return HeroClassEnum::GoldHero;
        case HeroEnum::GoldRunner:
            return HeroClassEnum::GoldRunner;
        case HeroEnum::Santa:
        case HeroEnum::Snowman:
        case HeroEnum::SuccubChan:
            return HeroClassEnum::Pet;
        default:
            return HeroClassEnum::Unknown;
    }
}

bool IsHero(const EntityConfig& config) {
    // This range is wider than the 1 to 32 for which GetHeroClass() calculates a class.
    const auto number = static_cast<int32_t>(config.HeroType());
    return number >= 1 && number <= 999;
}

bool IsKnight(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Knight); }
bool IsAxeman(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Axeman); }
bool IsRogue(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Rogue); }
bool IsFireMage(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Fire_Mage); }
bool IsArbalester(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Arbalester); }
bool IsArcher(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Archer); }
bool IsFrostMage(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Frost_Mage); }
bool IsHealer(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Healer); }
bool IsGoldHero(const EntityConfig& config) { return config.HeroType() == HeroEnum::GoldHero; }
bool IsGoldRunner(const EntityConfig& config) { return config.HeroType() == HeroEnum::GoldRunner; }
bool IsGoldStaff(const EntityConfig& config) { return IsGoldHero(config) || IsGoldRunner(config); }
bool IsPet(const EntityConfig& config) { return IsClass(config, HeroClassEnum::Pet); }
bool IsSuccubChan(const EntityConfig& config) { return config.HeroType() == HeroEnum::SuccubChan; }
bool HasLevelSkin(const EntityConfig& config) {
    // Compares hero types, not classes, so a Knight of a later race has no level skin.
    return std::ranges::count(baseHeroes, config.HeroType()) > 0;
}

}  // namespace battle::HeroUtils
