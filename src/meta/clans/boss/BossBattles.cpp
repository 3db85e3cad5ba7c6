/*
 * Fetches the data for a clan boss battle behind a loading screen, then either begins the battle
 * or announces that nothing begins.
 */
#include "meta/clans/boss/BossBattles.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/QuestGameFactory.h"
#include "net/account/Account.h"
#include "net/requests/BattleRequests.h"
#include "ui/dialogs/ScreenLoad.h"

namespace meta::BossBattles {

void Start(bool shouldStartAutomatically) {
    ui::ScreenLoad::ShowNow(true);
    const auto begin = [shouldStartAutomatically](std::shared_ptr<net::ServerGameInfo> info) {
        // Read when the reply arrives, not when the request is sent, because the account can
        // change in between.
        const auto& account = net::Account::Instance;
        // Don't begin if the event has ended, or the player has left the clan.
        if (!info || !account || !account->clanBossEvent) {
            battle_host::TellThatNothingBegins(battle::GameType::clanBoss);
            return;
        }
        battle_host::Begin({"ClanBoss", "", shouldStartAutomatically}, *info,
                           battle_host::QuestGameFactory::CreateReplayInfoForBoss(*info));
    };
    // The reply belongs to the GamePlayer, so it doesn't depend on the screen that started the
    // battle.
    net::ServerRequest::GetGameInfo(battle::GameType::clanBoss, "",
                                    {battle_host::GamePlayer::Instance.Get(), begin});
}

}  // namespace meta::BossBattles
