#include "battle_host/saving/UncompletedGame.h"

#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/saving/ReplaySaver.h"
#include "net/account/Account.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/duels/DuelsManager.h"
#include "net/requests/BattleRequests.h"
#include "net/survival/SurvivalManager.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::GameType;

namespace battle_host {
namespace {

bool IsSameRun(const TempReplay& saved, const net::SurvivalManager& run) {
    return run.uuid == saved.uuid && run.ticketId == saved.ticketId &&
           run.battleSeed == saved.ReplayInfo->survivalPart.battleSeed;
}

bool StillFits(const TempReplay& saved) {
    const net::Account& account = *net::Account::Instance;
    const std::string questId = saved.ReplayInfo->questID.value_or("");
    switch (saved.ReplayInfo->questInfo->questType) {
        case GameType::arena:
            return account.duelsManager->GetDuelById(questId) != nullptr;
        case GameType::survival:
            return IsSameRun(saved, *account.survivalManager);
        case GameType::campaign:
            return account.campaign->GetTowerByQuestID(questId);
        case GameType::bonus:
            return account.bonusesManager->GetBonusByQuestID(questId);
        default:
            return false;
    }
}

// The account goes on with it, too.
void Enter(const TempReplay& saved) {
    const net::Account& account = *net::Account::Instance;
    const battle::QuestInfo& quest = *saved.ReplayInfo->questInfo;
    if (quest.IsPvpQuest()) account.duelsManager->DuelEnter();
    if (!quest.IsSurvivalQuest()) return;
    saved.ReplayInfo->survivalPart.survivalInfo = account.survivalManager->survivalInfo;
    if (saved.SurvivalReward) account.survivalManager->currentGameReward = *saved.SurvivalReward;
}

// The link was lost before the server answered: it may not have heard that the battle began, and would refuse
// its result. It never names duels, and takes the last one that it heard of.
void BeginAgain() {
    GamePlayer& host = *GamePlayer::Instance;
    if (!host.GameID.value_or("").empty()) return;
    const net::Account& account = *net::Account::Instance;
    const battle::Configs& squad = host.GetGame()->CurrentFrame->heroes;
    switch (host.GetGameType()) {
        case GameType::arena:
            return account.duelsManager->DuelBegin(host.GetQuestID(), squad, {});
        case GameType::survival:
            return account.survivalManager->SurvivalBegin(squad, host.TakeGameID([] {}));
        default:
            return net::ServerRequest::BeginQuest(host.GetQuestID(), squad, host.TakeGameID([] {}));
    }
}

}  // namespace

std::optional<GameType> CheckAndLoadUncompletedGame() {
    std::optional<TempReplay> saved = ReplaySaver::GetReplay();
    if (!saved) return {};
    // It is offered once.
    ReplaySaver::RemoveReplay();
    GamePlayer& host = *GamePlayer::Instance;
    host.ShouldStartAutomatically = saved->shouldStartAutomatically;
    host.SetCachedPositions(std::move(saved->cachedPositions));
    if (!saved->ReplayInfo->questInfo || !StillFits(*saved)) return {};
    host.GameTitle = saved->title;
    host.GameName = saved->gameName;
    host.GameID = saved->ReplayInfo->gameId;
    const GameType type = saved->ReplayInfo->questInfo->questType;
    Enter(*saved);
    ui::ScreenLoad::ShowNow(true);
    host.RestoreGame(saved->ReplayInfo, &BeginAgain);
    return type;
}

}  // namespace battle_host
