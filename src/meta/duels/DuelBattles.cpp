/*
 * Takes the player into a duel: Start enters the duel, covers the screen and asks the server for a
 * game, and the reply either begins the battle or gives the duel up.
 */
#include "meta/duels/DuelBattles.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/QuestGameFactory.h"
#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"
#include "net/requests/BattleRequests.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/UIFlyingRewardBase.h"

using battle_host::GamePlayer;

namespace meta::DuelBattles {
namespace {

// Calls DuelExit(), unless the previous battle is still open: leaving that battle does the same.
void GiveUp() {
    if (battle_host::TellThatNothingBegins(battle::GameType::arena)) return;
    if (const auto& account = net::Account::Instance) account->duelsManager->DuelExit();
}

}  // namespace

void Start(std::shared_ptr<net::DuelData> opponent, bool shouldStartAutomatically) {
    // Entered before the server has agreed, which is why GiveUp has to leave the duel again when
    // no game comes back.
    net::Account::Instance->duelsManager->DuelEnter();
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    // The closure shares ownership of the opponent, whose data is still needed when the reply
    // arrives after Start has returned.
    const auto begin = [opponent, shouldStartAutomatically](std::shared_ptr<net::ServerGameInfo> info) {
        if (!info) return GiveUp();
        battle_host::Begin({"Arena", "", shouldStartAutomatically}, *info,
                           battle_host::QuestGameFactory::CreateReplayInfoForDuel(*opponent, *info));
    };
    net::ServerRequest::GetGameInfo(battle::GameType::arena, "", {GamePlayer::Instance.Get(), begin});
}

void StartNext() {
    if (const auto next = net::Account::Instance->duelsManager->GetNextEnemyData()) return Start(next, true);
    GamePlayer::Instance->ExitGame();
}

}  // namespace meta::DuelBattles
