#include <Paths.h>
#include <gtest/gtest.h>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/serialization/Compressor.h"
#include "battle/Characters.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/campaign/StartupCampaignQuestGame.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StateHash.h"
#include "math/Tables.h"

namespace battle {
namespace {

std::string ReadData(const std::string& name) { return base::ReadFile(paths::Tests("/battle/data/") + name); }

std::shared_ptr<QuestGame> Begin(const ReplayInfo& record, bool isReplay) {
    auto game = StartupGame::Create(QuestInfo::Deserialize(ReadData("level.json")));
    game->IsReplay = isReplay;
    StartupCampaignQuestGame::InitializeCampaignGame(*game, record, false);
    game->Initialize();
    return game;
}

// Files that players and the server have stored must stay readable forever. These come from the 600th step of
// an old battle: a record with its command log and its snapshot.
TEST(OldFilesTest, AnOldRecordIsPlayedAndRestored) {
    const Characters characters(ReadData("characters.json"));
    const base::JsonDocument document(ReadData("record.json"));
    const auto record = ReplayInfo::CreateFromJson(document.Root());

    const auto replayed = Begin(*record, true);
    replayed->PostInitialize(record->heroesConfigs);
    while (!replayed->GamePlaying || replayed->FrameCount() - replayed->StartedFrame < 600)
        replayed->Simulate();

    ReplayInfo fresh;
    fresh.seed = record->seed;
    fresh.gameSeed = record->gameSeed;
    const auto restored = Begin(fresh, false);
    restored->Read(*base::Compressor::DecompressToStream(*record->frame));
    EXPECT_EQ(StateHash(*restored), StateHash(*replayed));

    while (!restored->IsComplete()) restored->Simulate();
    EXPECT_EQ(restored->FrameCount() - restored->StartedFrame, 1923);
    EXPECT_EQ(restored->CurrentFrame->statistics.goldAmount, 82);
    EXPECT_EQ(restored->CurrentFrame->statistics.killedMobsCount, 36);
}

}  // namespace
}  // namespace battle
