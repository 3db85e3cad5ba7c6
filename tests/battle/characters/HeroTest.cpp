/*
 * Checks how hero kinds are recognised by name, in what order they are listed, how a hero takes
 * over profile data, and that new ids differ. A kind comes from the unit's name, both in ParseType
 * and in the predicates. A profile update is partial: it builds on what earlier updates left in
 * the same hero, so the steps of that test depend on their order.
 */
#include "battle/characters/Hero.h"

#include <set>

#include "base/json/JsonDocument.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/IdGenerator.h"

namespace battle {
namespace {

TEST(HeroTest, ReadsTheNameOfItsKind) {
    // Only the first letter may differ in case: "elfArcher" is found, "knighT" is not. Names that
    // are no hero give -1.
    const std::pair<const char*, int32_t> cases[] = {
        {"Knight", 1}, {"BrakkaKnight", 9}, {"elfArcher", 30},   {"Goblin1", -1},
        {"", -1},      {"knighT", -1},      {"SuccubChan", 2002}};
    for (const auto& [name, type] : cases)
        EXPECT_EQ(static_cast<int32_t>(HeroUtils::ParseType(name)), type) << name;
}

TEST(HeroTest, KnowsWhatKindAUnitIs) {
    using Predicate = bool (*)(const EntityConfig&);
    using namespace HeroUtils;
    const std::pair<const char*, std::vector<Predicate>> cases[] = {
        {"Knight", {IsHero, IsKnight, HasLevelSkin}},
        {"BrakkaAxeman", {IsHero, IsAxeman}},
        {"DarkRogue", {IsHero, IsRogue}},
        {"ElfFire_Mage", {IsHero, IsFireMage}},
        {"ElfArbalester", {IsHero, IsArbalester}},
        {"DarkArcher", {IsHero, IsArcher}},
        {"BrakkaFrost_Mage", {IsHero, IsFrostMage}},
        {"Healer", {IsHero, IsHealer, HasLevelSkin}},
        {"GoldHero", {IsGoldHero, IsGoldStaff}},
        {"GoldRunner", {IsGoldRunner, IsGoldStaff}},
        {"Santa", {IsPet}},
        {"SuccubChan", {IsPet, IsSuccubChan}},
        {"Goblin1", {}},
    };
    // Each predicate is asked about each unit, so one that answers true without being listed for
    // that unit fails as well. A new predicate has to be added here too, or its false answers go
    // unchecked.
    const Predicate all[] = {IsHero,       IsKnight,    IsAxeman,    IsRogue,      IsFireMage,
                             IsArbalester, IsArcher,    IsFrostMage, IsHealer,     IsGoldHero,
                             IsGoldRunner, IsGoldStaff, IsPet,       IsSuccubChan, HasLevelSkin};
    for (const auto& [name, expected] : cases) {
        const EntityConfig unit(name, 0, "");
        for (size_t i = 0; i < std::size(all); i++) {
            const bool is = std::ranges::count(expected, all[i]) > 0;
            EXPECT_EQ(all[i](unit), is) << name << ", predicate " << i;
        }
    }
}

TEST(HeroTest, ListsTheHeroesAsTheInventoryShowsThem) {
    std::string numbers;
    for (const HeroEnum hero : HeroUtils::AllHeroes())
        numbers += std::to_string(static_cast<int>(hero)) + " ";
    // The order is not that of the numbers: 5 comes before 4, and 3 only after 6. The inventory
    // list counts 32, so it leaves out the last three.
    EXPECT_EQ(numbers,
              "1 2 5 4 7 6 3 8 9 10 13 12 15 14 11 16 17 18 21 20 23 22 19 24 25 26 29 28 31 30 27 32 "
              "2000 2001 2002 ");
    EXPECT_EQ(HeroUtils::InventoryHeroes().size(), 32u);
    // 33 is the first number after those of the inventory.
    EXPECT_EQ(HeroUtils::GetHeroClass(static_cast<HeroEnum>(33)), HeroClassEnum::Unknown);
}

TEST(HeroTest, TakesOverWhatTheProfileHolds) {
    Hero hero("h1");
    const auto update = [&](const char* text) {
        const base::JsonDocument profile(text);
        hero.UpdateFromProfile(profile.Root());
    };
    // The "power" of the profile is not taken over. The challenge "3" becomes the index 2, and an
    // empty "not_received" does not lock.
    update(R"({"agent": "Rogue", "level": 5, "exp": 9000000000, "skin": "Ice", "power": 7,
               "locked": {"challenge": "3", "not_received": ""}})");
    EXPECT_EQ(hero.heroType, HeroEnum::Rogue);
    EXPECT_EQ(hero.level, 5);
    EXPECT_EQ(hero.exp, 9000000000);
    EXPECT_EQ(hero.abilityPower, 100);
    EXPECT_TRUE(hero.IsLockOnChallenge && !hero.IsLockedNotReceived);
    EXPECT_EQ(hero.TowerIndex, 2);

    // A level given as text is ignored, and without "locked" the earlier locks stay.
    update(R"({"level": "6"})");
    EXPECT_EQ(hero.level, 5);
    EXPECT_TRUE(hero.IsLocked());
    // A new "locked" replaces the old locks as a whole. An unreadable number still locks but gives
    // the index -1, and an agent that is no text resets the kind.
    update(R"({"locked": {"quest": "soon"}, "agent": 5})");
    EXPECT_EQ(hero.TowerIndex, -1);
    EXPECT_TRUE(hero.IsLockOnQuest && !hero.IsLockOnChallenge);
    EXPECT_EQ(hero.heroType, HeroEnum::Unknown);
    update(R"({"locked": {}})");
    EXPECT_FALSE(hero.IsLocked());
}

TEST(HeroTest, IdsAreShortAndDifferent) {
    std::set<std::string> ids;
    for (int i = 0; i < 100; i++) ids.insert(IdGenerator::CreateId());
    EXPECT_EQ(ids.size(), 100u);
    for (const std::string& id : ids) EXPECT_EQ(id.size(), 8u) << id;
}

}  // namespace
}  // namespace battle
