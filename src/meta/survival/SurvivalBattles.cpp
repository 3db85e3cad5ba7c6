/*
 * Starts a survival run in two steps: it covers the screen and asks for the quest, and the battle
 * begins in the callback. The loading screen comes up before the request, so the wait is hidden.
 */
#include "meta/survival/SurvivalBattles.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/QuestGameFactory.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace meta::SurvivalBattles {

void Start(bool shouldStartAutomatically) {
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    const auto begin = [shouldStartAutomatically] {
        // Looked up when the callback runs, since the account may have changed during the request.
        const auto& account = net::Account::Instance;
        const auto info = account ? account->survivalManager->GameInfo : nullptr;
        // Without game info there is no battle to begin. This has to be reported, because the
        // loading screen is already up.
        if (!info) {
            battle_host::TellThatNothingBegins(battle::GameType::survival);
            return;
        }
        battle_host::Begin({"Survival", "", shouldStartAutomatically}, *info,
                           battle_host::QuestGameFactory::CreateReplayInfoForSurvival(
                               account->survivalManager->QuestId, *info));
    };
    // Tied to the GamePlayer and not to a page, so a run can also be started where no page exists.
    net::Account::Instance->survivalManager->LoadQuest({battle_host::GamePlayer::Instance.Get(), begin});
}

}  // namespace meta::SurvivalBattles
