/*
 * Feeds single deaths, gold changes and stored forms to a battle's statistics. Deaths are told
 * apart by the configuration's name and flags and by whether the unit flies, and the whole record
 * is compared, so a counter that moves by mistake shows too. The same record can be stored as JSON
 * or as a fixed run of bytes.
 */
#include "battle/stepping/StatisticsData.h"

#include "base/json/JsonDocument.h"
#include "base/json/JsonWriter.h"
#include "base/serialization/BitStreamWriter.h"
#include "battle/characters/EntityConfig.h"
#include "battle/world/GameEntity.h"

namespace battle {
namespace {

TEST(StatisticsDataTest, CountsTheDead) {
    const auto die = [](const char* name, Parameter flag, bool air) {
        EntityConfig config(name, 0, "");
        config.SetCustomValue(flag, true);
        GameEntity unit{};
        unit.ParametersComponent.IsAir = air;
        StatisticsData data;
        data.EntityDie(unit, config);
        return data;
    };
    EXPECT_EQ(die("Knight", Parameter::is_spell, false), StatisticsData());
    // The name wins over the air flag: a flying "Knight" counts as a dead hero and raises no mob
    // counter.
    EXPECT_EQ(die("Knight", Parameter::is_air, true), (StatisticsData{.heroesDeathCount = 1}));
    EXPECT_EQ(die("Chest1", Parameter::contain_gold, false), (StatisticsData{.killedChestsCount = 1}));
    EXPECT_EQ(die("Wyvern", Parameter::is_air, true),
              (StatisticsData{.killedMobsCount = 1, .killedFlyMobsCount = 1}));
    EXPECT_EQ(die("Goblin1", Parameter::is_boss, false),
              (StatisticsData{.killedMobsCount = 1, .killedGroundMobsCount = 1}));
}

TEST(StatisticsDataTest, NeverOwesGold) {
    StatisticsData data;
    EXPECT_EQ(data.IncreaseGold(30), 30);
    EXPECT_EQ(data.DecreaseGold(10), 20);
    EXPECT_EQ(data.DecreaseGold(50), 0);
}

TEST(StatisticsDataTest, HasTwoForms) {
    const StatisticsData data{.goldAmount = 7, .gemResurrect = 2, .spellCastCount = 3};
    base::JsonWriter writer;
    data.Serialize(writer);
    // Members that are zero are left out, and gemResurrect comes last here although it is declared
    // before spellCastCount.
    EXPECT_EQ(writer.ToString(), R"({"goldAmount":7,"spellCastCount":3,"gemResurrect":2})");

    base::BitStreamWriter stream;
    data.Write(stream);
    const auto stored = stream.GetSerializedData();
    // The bytes follow the declaration, four to a number, so gemResurrect starts at byte 4.
    ASSERT_EQ(stored.size(), 32u);
    EXPECT_EQ(stored[0], 7);
    EXPECT_EQ(stored[4], 2);

    // Missing members keep their values, except gemResurrect, which is reset.
    const base::JsonDocument document(R"({"killedMobsCount":5,"spellCastCount":"many"})");
    StatisticsData read = data;
    read.Deserialize(document.Root());
    EXPECT_EQ(read, (StatisticsData{.goldAmount = 7, .killedMobsCount = 5, .spellCastCount = 3}));
    // "many" is no number and counts as missing. Deserialize() therefore kept the 3, while a
    // record created from scratch has 0.
    EXPECT_EQ(StatisticsData::CreateFromJson(document.Root()), (StatisticsData{.killedMobsCount = 5}));
}

}  // namespace
}  // namespace battle
