/*
 * Checks the reading of battle records and the step limit of a battle played without a screen.
 */
#include "battle/playing/BattlePlay.h"

#include "battle/Characters.h"
#include "battle/playing/BattleRecord.h"

#include <Paths.h>

namespace battle {
namespace {

TEST(BattlePlayTest, ReadsRecordsWithAndWithoutALevel) {
    const Characters characters;
    for (const char* nothing : {R"({"questInfo":0})", R"({"questInfo":null,"team0":[]})"})
        EXPECT_THROW(ReadBattleRecord(nothing, "record"), std::exception) << nothing;
    // A record without a level is accepted if it names a quest type and the enemies. The level is
    // then made up for it, and "team1" becomes the enemies.
    const auto duel = ReadBattleRecord(
        R"({"questType":"arena","team1":[{"type":"Knight","x":0,"y":131072,"level":3,"abilityPower":100}]})",
        "duel");
    EXPECT_EQ(duel->questInfo->questType, GameType::arena);
    EXPECT_EQ(duel->pvpPart.enemiesConfigs.Count(), 1);
}

TEST(BattlePlayTest, EndsAtItsLimitAlsoWhenPlayNeverBegins) {
    const Characters characters;
    const std::string path = paths::Levels("/forest1.json");
    BattlePlay::Settings settings;
    settings.maxSteps = 100;
    BattlePlay play(ReadBattleRecord(base::ReadFile(path), path), settings);
    // The bound of 1000 ends the loop even if the limit of 100 fails. The call of Step that
    // returns false isn't counted.
    int32_t steps = 0;
    while (steps < 1000 && play.Step()) steps++;
    EXPECT_EQ(steps, 100);
    EXPECT_EQ(play.GetOutcome(), BattlePlay::Outcome::Unfinished);
}

}  // namespace
}  // namespace battle
