/*
 * Makes a battle from a level and passes it to the initializer that belongs to its game type,
 * which receives the replay and the threading choice unchanged. The systems of the presentation
 * are appended separately, so a battle can also run without them.
 */
#include "battle/modes/StartupGame.h"

#include <stdexcept>

#include "battle/modes/bonus/StartupCustomQuestGame.h"
#include "battle/modes/campaign/StartupCampaignQuestGame.h"
#include "battle/modes/clan_boss/StartupClanBossQuestGame.h"
#include "battle/modes/duel/StartupPvpQuestGame.h"
#include "battle/modes/survival/StartupSurvivalGame.h"

namespace battle::StartupGame {

std::shared_ptr<QuestGame> Create(std::shared_ptr<QuestInfo> questInfo) {
    // The level must not be null, because Fill() reads its type without a check.
    return std::make_shared<QuestGame>(std::move(questInfo));
}

void Fill(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading) {
    switch (game.QuestInfo->questType) {
        case GameType::campaign:
        // Adventures are set up exactly like campaign battles.
        case GameType::adventure:
            return StartupCampaignQuestGame::InitializeCampaignGame(game, replayInfo, multithreading);
        case GameType::arena:
            return StartupPvpQuestGame::InitializeArenaGame(game, replayInfo, multithreading);
        case GameType::bonus:
            return StartupCustomQuestGame::InitializeBonusGame(game, replayInfo, multithreading);
        case GameType::survival:
            return StartupSurvivalGame::InitializeSurvivalGame(game, replayInfo, multithreading);
        case GameType::clanBoss:
            return StartupClanBossQuestGame::InitializeClanBossGame(game, replayInfo, multithreading);
        case GameType::unknown:
            break;
    }
    // Reached for the unknown type and also for a value outside the enumeration, which matches no
    // case.
    throw std::invalid_argument("A battle of an unknown type can't be played");
}

void InitializeVisual(QuestGame& game, std::span<const std::shared_ptr<IEcsSystem>> systems) {
    // Systems are added in the order of the span.
    for (const auto& system : systems) game.CurrentFrame->EcsSystems.Add(system);
}

}  // namespace battle::StartupGame
