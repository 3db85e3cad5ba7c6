/*
 * Checks what the start of a campaign battle makes of a level: which enemies the difficulty
 * strengthens, which movement system is installed, and how repeated Play commands are treated. The
 * first two tests call StartupGame::Create and then InitializeCampaignGame, and look at the frame
 * and systems that result. The third goes through Campaign and simulates real steps.
 */
#include <gtest/gtest.h>

#include "battle/Campaign.h"
#include "battle/Characters.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/campaign/StartupCampaignQuestGame.h"
#include "battle/movement/MoveSystem.h"

namespace battle {
namespace {

TEST(StartupCampaignQuestGame, StrengthensOnlyThePlacedEnemies) {
    const Characters characters;
    ReplayInfo record;
    record.questInfo = std::make_shared<QuestInfo>();
    QuestInfo& level = *record.questInfo;
    level.difficulty = 50;
    // The plain health is taken from a separate config of the same type and level, so it can serve
    // as the measure for all three checks below.
    const FP health = EntityConfig("Goblin1", 0, "").GetHealthAmountFP();
    level.entities.Add(std::make_shared<EntityConfig>("Goblin1", 0, "placed"));
    level.entitiesInGroups.Add(std::make_shared<EntityConfig>("Goblin1", 0, "grouped"));

    const auto game = StartupGame::Create(record.questInfo);
    StartupCampaignQuestGame::InitializeCampaignGame(*game, record, false);
    GameFrame& frame = *game->CurrentFrame;
    ASSERT_EQ(frame.enemies.Count(), 1);
    // A difficulty of 50 adds 50 percent to the health. The frame has to work on its own copy: the
    // level's config keeps its plain health, or a second start from the same level would
    // strengthen the enemy again. Group members aren't strengthened here.
    EXPECT_EQ(frame.enemies[0]->GetHealthAmountFP(), health + health / 2);
    EXPECT_EQ(level.entities[0]->GetHealthAmountFP(), health);
    EXPECT_EQ(level.entitiesInGroups[0]->GetHealthAmountFP(), health);
    EXPECT_EQ(frame.statistics.goldAmount, 100);
}

TEST(StartupCampaignQuestGame, ChoosesTheMovementByItsThreads) {
    for (const bool multithreading : {false, true}) {
        ReplayInfo record;
        record.questInfo = std::make_shared<QuestInfo>();
        const auto game = StartupGame::Create(record.questInfo);
        StartupCampaignQuestGame::InitializeCampaignGame(*game, record, multithreading);
        game->Initialize();
        EXPECT_EQ(game->CurrentFrame->Multithreading, multithreading);
        // Exactly one of the two movement systems may be present, so each is checked for and the
        // other ruled out.
        EXPECT_EQ(game->GetSystem<ParallelMoveSystem>() != nullptr, multithreading);
        EXPECT_EQ(game->GetSystem<NotParallelMoveSystem>() != nullptr, !multithreading);
    }
}

TEST(StartupCampaignQuestGame, ASecondPlayCommandBringsNoSecondSquad) {
    const Characters characters;
    Campaign battle({.heroes = {"Knight", "Archer"}});
    // Each round sends two Play commands for the same step, and the second round repeats them a
    // step later. Neither may add heroes to the two there are, and StartedFrame must stay at the
    // first step.
    for (int32_t i = 0; i < 2; i++) {
        battle.game.SendCommand({InputCode::Play, Command::localPlayer, 1});
        battle.game.SendCommand({InputCode::Play, Command::localPlayer, 2});
        battle.game.Simulate();
        EXPECT_EQ(battle.game.CurrentFrame->Heroes.Count(), 2);
        EXPECT_EQ(battle.game.StartedFrame, 0);
    }
}

}  // namespace
}  // namespace battle
