/*
 * Reads small level tables and checks the levels that come out: where mobs stand, how much health
 * they have, how long a level is and which faults are reported. Each test passes the fixture's
 * levels to ReadTable, which fills them, and then looks at the entities and settings of a level by
 * its name. The character settings have to be installed first, since the tables only name the
 * mobs.
 */
#include "levels/LevelTable.h"

#include <Paths.h>
#include <gtest/gtest.h>

#include "base/files/Files.h"
#include "battle/ai/AiType.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"

namespace levels {
namespace {

using battle::EntityConfig;

struct LevelTableTest : testing::Test {
    // Runs before each test, as GoogleTest constructs the fixture anew every time. Expected
    // numbers such as 175 for a Warg or 685 for an ogre aren't in the tables: they rest on the
    // health in Characters.json and have to follow when it changes.
    LevelTableTest() {
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
    }

    // "Crud1 -1:18 350" for each mob: its position and health.
    std::string Describe(const std::string& name) const {
        std::string text;
        // Fractions are dropped, so a Warg with half of 175 reads 87.
        for (const auto& mob : levels.at(name)->entities)
            text += mob->GetName() + " " + std::to_string(mob->position.X.AsInt()) + ":" +
                    std::to_string(mob->position.Y.AsInt()) + " " +
                    std::to_string(mob->GetHealthAmountFP().AsInt()) + "; ";
        return text;
    }

    Levels levels;
};

// Two mobs without an x stand at -1 and 1. The three Wargs are spread evenly over x -3 to 3, and
// "apart 2" moves each one 2 further than the last: 30, 32, 34. The second level takes over the
// mobs of the first, and its 50% halves what they had there: 200 becomes 100 and 175 becomes 87.
TEST_F(LevelTableTest, PlacesMobsAndMakesLevelsFromOthers) {
    ReadTable(
        "first: ForestTower, gold 82, heroesLimit 7, health 200\n"
        "    18 2 Crud1\n"
        "    30 3 Warg, x -3 3, apart 2, health 50%\n"
        "second: first, heroes Archer Knight, level 1, health 50%\n"
        "    40 Ogre1\n",
        levels);
    EXPECT_EQ(Describe("first"),
              "Crud1 -1:18 200; Crud1 1:18 200; Warg -3:30 175; Warg 0:32 175; Warg 3:34 175; ");
    // The level ends 2 behind its last mob: 34 + 2 here, 40 + 2 in the second.
    EXPECT_EQ(levels["first"]->levelDistance, 36);
    EXPECT_EQ(levels["first"]->condition3Stars, 82);
    EXPECT_EQ(levels["first"]->heroesLimit, 7);
    // The ogre has half of its usual health.
    EXPECT_EQ(Describe("second"),
              "Crud1 -1:18 100; Crud1 1:18 100; Warg -3:30 87; Warg 0:32 87; Warg 3:34 87; Ogre1 0:40 685; ");
    EXPECT_EQ(levels["second"]->levelDistance, 42);
    // The two heroes named by the second level set its limit, in place of the 7 of the level it is
    // made from.
    EXPECT_EQ(levels["second"]->heroesLimit, 2);
    EXPECT_EQ(levels["second"]->debugHeroes[0]->GetName(), "Archer");
}

// "bursts" stands for several parameters at once: it sets the AI type, the suicide flag and the
// damage. That is why a table with both bursts and damage is refused further down as having damage
// twice.
TEST_F(LevelTableTest, LetsMobsBurst) {
    ReadTable("first: ForestTower\n    18 Warg, explosion_distance 2, bursts 900\n", levels);
    const EntityConfig& warg = *levels["first"]->entities[0];
    EXPECT_EQ(warg.GetIntValue(battle::Parameter::ai_type, 0),
              static_cast<int32_t>(battle::AiType::GoblinSuicide));
    EXPECT_TRUE(warg.GetBoolValue(battle::Parameter::suicide, false));
    EXPECT_EQ(warg.GetDamage(0), 900);
    EXPECT_EQ(warg.GetFixedFloatValue(battle::Parameter::explosion_distance, 0), 2);
}

// A boss gets a banner 30 before it and 12 of room behind it: Yetis at 50 and 55 give a banner at
// 20 and a length of 55 + 12 = 67. In the second level the trigger written at 100 already
// announces the Yeti at 125, so no other is added for it. Its length is 125 + 12 = 137, as the
// Crud1 at 127 would need only 129.
TEST_F(LevelTableTest, AnnouncesBossesAndLeavesRoomBehindThem) {
    ReadTable(
        "first: ForestTower\n"
        "    50 Yeti\n"
        "    55 Yeti\n"
        "second: first\n"
        "    100 GameTrigger, event ShowBossUI\n"
        "    125 Yeti\n"
        "    127 Crud1\n",
        levels);
    // Lists the places in the order of the entities, so the expected {100, 20} also fixes that the
    // added banner comes after the written trigger.
    const auto banners = [&](const std::string& name) {
        std::vector<int32_t> places;
        for (const auto& unit : levels.at(name)->entities)
            if (unit->GetName() == "GameTrigger") places.push_back(unit->position.Y.AsInt());
        return places;
    };
    // The two stand so close that one banner announces both.
    EXPECT_EQ(banners("first"), std::vector<int32_t>{20});
    EXPECT_EQ(levels["first"]->levelDistance, 67);
    EXPECT_EQ(banners("second"), (std::vector<int32_t>{100, 20}));
    EXPECT_EQ(levels["second"]->levelDistance, 137);
}

// Each table has its mistake on the last line and doesn't end in a newline, since the expected
// line is counted from the newlines. Unlike a prefix check, the message has to match in full.
TEST_F(LevelTableTest, SaysWhichLineCantBeRight) {
    const std::pair<const char*, const char*> cases[] = {
        {"    18 Crud1", "These mobs don't belong to a level"},
        {"one: ForestTower\none: ForestTower", "one occurs twice"},
        {"one:", "one has no map"},
        {"one: ForestTower, golds 82", "Unknown setting of a level: golds"},
        {"one: ForestTower, level 5, level 6", "level occurs twice"},
        {"one: ForestTower, heroes Crud1", "Crud1 is no hero"},
        {"one: ForestTower\n    18 Cruds", "There is no Cruds"},
        {"one: ForestTower\n    18 0 Crud1", "The number of mobs has to be 1 or more"},
        {"one: ForestTower\n    18 1.5 Crud1", "'1.5' is no valid number here"},
        {"one: ForestTower\n    18 Crud1, health 0", "The health has to be above 0"},
        {"one: ForestTower\n    18 Crud1, y 2", "Unknown setting of mobs: y"},
        {"one: ForestTower\n    18 Crud1, x 1, x 2", "x occurs twice"},
        {"one: ForestTower\n    18 Crud1, bursts 900, damage 5", "damage occurs twice"},
        {"one: ForestTower\n    18 Crud1, attackable no", "'no' is neither true nor false"},
        {"one: ForestTower\n    18 Portal, spawn_entity_0 Cruds", "There is no Cruds"},
        {"one: ForestTower\n    18 GameTrigger, event ShowBosUI", "There is no event ShowBosUI"},
        {"one: ForestTower\n    18 Crud1, immunity Stun;Freezin", "There is no immunity Freezin"},
        {"one: ForestTower\n    18 Crud1, bullet ArowProjectileVisual",
         "There is no bullet ArowProjectileVisual"},
        {"one: ForestTower\n    18 Crud1, skin Cruds", "There is no skin Cruds"},
        {"one: ForestTower\n    18 2 Yeti, x -2 3",
         "A boss has to stand at x 0, otherwise the squad can pass it"},
    };
    for (const auto& [table, fault] : cases) {
        // Many tables use the same level name, so what one of them left behind must not reach the
        // next.
        levels.clear();
        try {
            ReadTable(table, levels);
            // Reports an accepted table and goes on, so one run shows all the cases that fail.
            ADD_FAILURE() << table;
        } catch (const TableError& error) {
            EXPECT_STREQ(error.what(), fault);
            EXPECT_EQ(error.line, 1 + std::ranges::count(std::string_view(table), '\n'));
        }
    }
}

}  // namespace
}  // namespace levels
