#include <Paths.h>
#include <gtest/gtest.h>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "battle/Characters.h"
#include "battle/playing/BattlePlay.h"

namespace battle {
namespace {

std::string ReadData(const std::string& name) { return base::ReadFile(paths::Tests("/battle/data/") + name); }

// Records that players and the server have stored must stay readable for ever. The result changes with the
// rules of battles.
TEST(OldFilesTest, AnOldRecordIsPlayed) {
    const Characters characters(ReadData("characters.json"));
    const base::JsonDocument document(ReadData("record.json"));
    const std::shared_ptr<ReplayInfo> record = ReplayInfo::CreateFromJson(document.Root());
    record->questInfo = QuestInfo::Deserialize(ReadData("level.json"));
    BattlePlay play(record, {});
    play.Begin();
    int32_t steps = 0;
    while (play.Step()) steps++;
    EXPECT_EQ(steps, 601);
    const StatisticsData& statistics = play.Game().CurrentFrame->statistics;
    EXPECT_EQ(statistics.goldAmount, 92);
    EXPECT_EQ(statistics.killedMobsCount, 12);
    EXPECT_EQ(statistics.spellCastCount, 3);
}

}  // namespace
}  // namespace battle
