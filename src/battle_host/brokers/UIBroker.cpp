/*
 * Carries the wishes of battle dialogs to the main screen, the gem shop and the chest panel, which
 * are looked up with Find at each call rather than kept. The panel and window calls do nothing
 * without a main screen, but work that someone waits for still gets done: hiding the resource
 * window runs its callback, and a star is counted even without a chest. Answers that come later,
 * such as a profile or the closing of the shop, arrive through events.
 */
#include "battle_host/brokers/UIBroker.h"

#include <algorithm>

#include "battle_host/GamePlayer.h"
#include "battle_host/QuestGameFactory.h"
#include "battle_host/shell/IMainScreen.h"
#include "battle_ui/controls/UISurvivalResurrectDialog.h"
#include "battle_ui/displays/SurvivalProgressControl.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/duels/DuelsManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/BattleRequests.h"
#include "net/requests/ProfileRequests.h"
#include "net/shell/IRewardScreens.h"
#include "net/survival/SurvivalManager.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/IChestPanel.h"

using foundation::ObjectExtensions::Find;

namespace battle_host {
namespace {

// Adds a star to the displayed counter after it has flown to the chest.
void CountStar() { Find<battle_ui::INetworkBroker>()->StarsControllerReturn(1); }

}  // namespace

// Looks up opponents from the account's enemies list, and drops the click while the connection has
// other requests. The account must exist once the connection is idle, because the list is read
// then.
void UIBroker::ShowProfileDialog(engine::Component& screen, const std::string& serverID) {
    const auto isHis = [&](const auto& duel) { return duel->profile->id == serverID; };
    if (net::TCPConnection::Instance->HasAnyRequests() ||
        std::ranges::none_of(net::Account::Instance->duelsManager->enemiesList, isHis))
        return;
    net::ServerRequest::GetFullProfile(serverID,
                                       {&screen, [](const std::shared_ptr<net::ProfileFullInfo>& profile) {
                                            // Don't show the profile over a battle that has begun since.
                                            const auto* const game = Host().GetGame();
                                            // Tested when the reply comes, not at the click. A
                                            // game that isn't playing yet or is already complete
                                            // doesn't hold the profile back.
                                            if (game && game->GamePlaying && !game->IsComplete()) return;
                                            if (const auto main = Find<IMainScreen>(); main && profile)
                                                main->ShowProfile(profile);
                                        }});
}

// Leaves the replay of another player. The campaign battle in which it was opened begins anew.
void UIBroker::ReturnFromReplayToGame() {
    if (!net::Account::Instance) return;
    ui::ScreenLoad::ShowNow(true);
    GamePlayer& host = *GamePlayer::Instance;
    // Copied, because the reply is handled after this method has returned.
    const std::string questId = host.GetQuestID();
    net::ServerRequest::GetGameInfo(
        battle::GameType::campaign, questId,
        {&host, [&host, questId](const std::shared_ptr<net::ServerGameInfo>& info) {
             // The loading screen is already up, so without an answer the host leaves the game
             // instead of staying behind it.
             if (!info) return host.ExitGame();
             // The flag and the positions are set on the host before CreateNewGame builds the
             // battle.
             host.ShouldStartAutomatically = false;
             host.SetCachedPositions(info->positions);
             host.CreateNewGame(QuestGameFactory::CreateReplayInfoForCampaign(questId, *info));
         }});
}

void UIBroker::ShowClanBossScreenDialog() {
    // Nothing opens yet. The main screen keeps this action for the return from the battle.
    if (const auto main = Find<IMainScreen>())
        main->SetActionAfterReturnFromGame({nullptr, [main] { main->ShowClanBossScreen(); }});
}

void UIBroker::AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) {
    if (const auto main = Find<IMainScreen>()) main->AdjustResourcePanel(camera, settings);
}

void UIBroker::AdjustChestPanel(const ui::DialogSettings& settings) {
    // A dialog without resources leaves the chest panel as it is.
    if (!settings.HasResources()) return;
    if (const auto main = Find<IMainScreen>()) main->UpdateChestPanel();
}

// Confirms the resurrection if the account passes the price check. With a price of 50 and only 30
// owned, the gem shop opens and the dialog stays, so the player must press OK again after buying.
// Nothing is deducted here, and without an account the click succeeds directly.
void UIBroker::GemDialogClickOk(battle_ui::UISurvivalResurrectDialog& dialog) {
    const auto& account = net::Account::Instance;
    if (account && !account->CheckPrice(account->survivalManager->resurrectPrice)) {
        // Keeps the countdown from running out while the player is in the shop. It goes on when
        // the shop answers, whether or not they bought anything.
        dialog.StopTimer();
        if (const auto screens = Find<net::IRewardScreens>())
            screens->ShowGemShop(account->survivalManager->resurrectPrice,
                                 {&dialog, [&dialog](bool) { dialog.StartTimer(); }});
        return;
    }
    // Set before Hide, so that code reacting to the closing already sees the choice.
    dialog.Success = true;
    dialog.Hide();
}

engine::Sequence UIBroker::CreateStarToChest(const glm::vec2& start,
                                             battle_ui::SurvivalProgressControl& control) {
    const auto panel = Find<ui::IChestPanel>();
    if (!panel) {
        // There is nowhere to fly to, so the star is counted at once and the caller gets an empty
        // sequence.
        CountStar();
        return {};
    }
    ui::StarToChestAnimator& star = control.CreateStarAnimator(
        panel->GetOver3D(), panel->FindPlaceOver3D(start), ui::IChestPanel::FollowStarPoint());
    star.eventEnd.Set(nullptr, [] {
        // Looked up again, because the panel may have gone during the flight. The star is counted
        // either way.
        if (const auto present = Find<ui::IChestPanel>()) present->PlayStarAppearAnimation();
        CountStar();
    });
    // Hands the sequence over to the caller and leaves the animator with an empty one.
    return std::exchange(star.animationSequence, {});
}

void UIBroker::ShowResourceWindow(bool openButtonActive, bool interactable) {
    if (const auto main = Find<IMainScreen>()) main->ShowResourceWindow(openButtonActive, interactable);
}

void UIBroker::HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) {
    if (const auto main = Find<IMainScreen>())
        main->HideResourceWindow(returnLayer, std::move(onComplete), animate);
    else
        onComplete();
}

}  // namespace battle_host
