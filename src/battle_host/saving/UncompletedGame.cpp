#include "battle_host/saving/UncompletedGame.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/saving/ReplaySaver.h"
#include "net/account/Account.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::GameType;

namespace battle_host {
namespace {

bool StillFits(const TempReplay& saved) {
    const net::Account& account = *net::Account::Instance;
    const std::string questId = saved.ReplayInfo->questID.value_or("");
    switch (saved.ReplayInfo->questInfo->questType) {
        case GameType::campaign:
            return account.campaign->GetTowerByQuestID(questId);
        case GameType::bonus:
            return account.bonusesManager->GetBonusByQuestID(questId);
        default:
            return false;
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
    ui::ScreenLoad::ShowNow(true);
    host.RestoreGame(saved->ReplayInfo);
    return type;
}

}  // namespace battle_host
