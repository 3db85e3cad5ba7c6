/*
 * Fills the screen after a survival run and leads from it to the next run or back to the menus.
 * Open prepares the screen and starts a timed sequence, which shows the buttons and then, if there
 * is one, the new record. Three ways lead on: the countdown in autoFightPanel calls BeginFight,
 * and the buttons call ClickRestart and ClickExit. They share isLeaving, so that once one of them
 * has begun, the others do nothing. Only BeginFight gives it back, when the player didn't get a
 * life.
 */
#include "meta/survival/SurvivalEndController.h"

#include <fmt/format.h>

#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/QuestGameFactory.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/rewards/LeaveBattle.h"
#include "meta/survival/SurvivalBattles.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/ads/AdsBonuses.h"
#include "net/link/TCPConnection.h"
#include "net/shell/IRewardScreens.h"
#include "net/shell/IRewardedAds.h"
#include "net/survival/SurvivalManager.h"
#include "ui/controls/KeyController.h"
#include "ui/controls/TweenExtensions.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIControlStack.h"

using battle_host::GamePlayer;
using foundation::ObjectExtensions::Find;
using foundation::ObjectExtensions::Get;
using net::Account;

namespace meta {

ENGINE_TYPE(SurvivalEndController);

void SurvivalEndController::Open(const battle_host::SurvivalResult& result) {
    constexpr float beforeButtons = 0.25f, beforeRecord = 0.6f;
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    const auto fill = [&](SurvivalEndController& screen) {
        // HandleBackKey depends on this button too, so a screen without it would leave the player
        // no way to the menus.
        if (!screen.finishButtonTweener) throw std::runtime_error("No button leads back to the menus");
        // The lock delays the celebration of a new stage until this screen is closed.
        stack.LockInterfaceAuto(screen);
        // Has to be set before the sequence runs, because ShowButtons decides by it whether
        // another run is offered.
        screen.endStage = result.endStage;
        screen.distanceText->SetText(fmt::format("{}m", result.distance));
        ui::KeyController::RegisterHandlerWithPriority<&SurvivalEndController::HandleBackKey>(
            ui::KeyController::escape, &screen, ui::KeyController::MAX_PRIORITY);
        screen.Show();
        screen.ShowReward(result.reward);
        const engine::Sequence steps = engine::MakeSequence();
        // If the stars take 2 seconds, the buttons appear after 2.25 seconds and a new record
        // after 2.85.
        steps.AppendInterval(result.starsSeconds + beforeButtons).AppendCallback(&screen, [&screen] {
            screen.ShowButtons();
        });
        if (result.isNewRecord)
            steps.AppendInterval(beforeRecord).AppendCallback(&screen, [&screen] { screen.ShowNewRecord(); });
        // Kept so that OnDestroyed can stop it.
        screen.sequence = steps;
    };
    // Without the screen there would be no button to leave the battle, so the game is left at
    // once.
    if (!stack.Fill<SurvivalEndController>(ui::DialogMode::FullscreenTransparentWithPanel, fill))
        Get<foundation::IGamePlayer>()->ExitGame();
}

// The counter is hidden as soon as boostersCount reaches MAX_VIEW_BOOSTERS. The number after the
// slash is a different limit, maxBoostersCount.
void SurvivalEndController::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    survivalContinueButton->UpdateData();
    const net::SurvivalManager& runs = *Account::Instance->survivalManager;
    const bool hasBoosters = runs.boostersCount < net::SurvivalManager::MAX_VIEW_BOOSTERS;
    boostersCountText->GetSceneObject().SetActive(hasBoosters);
    const std::string title = foundation::Terms::Say("BOOSTERS");
    boostersCountText->SetText(fmt::format("{}: {}/{}", title, runs.boostersCount, runs.maxBoostersCount));
}

// The screen keeps rewardAnimator until ClickRestart or ClickExit takes it over, and OnDestroyed
// destroys it if neither has. It stays null without an account, so later code has to test it.
void SurvivalEndController::ShowReward(const net::SimpleReward& reward) {
    if (!Account::Instance) return;
    const auto* const canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    rewardAnimator = &widgets::RewardItemCreator::Create(*canvas);
    RewardAnimator::Data data;
    data.reward = reward;
    rewardAnimator->Initialize(data, false, true);
    rewardAnimator->AnimateIntroduce(true, true, widgets::TypeStartAnimation::ScaleFade);
}

// The exit button is shown in any case, and from then on the back key works as well.
void SurvivalEndController::ShowButtons() {
    ui::TweenShow(*finishButtonTweener, true, true);
    // The next run takes place on another level, so it can't be started from here.
    if (endStage) return;
    // The conditions are tested only at this moment. If another dialog has the focus when the
    // buttons appear, no countdown begins later.
    if (ShouldShowSurvivalAutoTimer()) autoFightPanel->Begin({this, [this] { BeginFight(); }});
    ui::TweenShow(*continueButtonTweener, true, true);
    survivalAdButton->UpdateData(true);
}

// ---- Automatic start of the next run.

void SurvivalEndController::OnFocusChanged(bool isActiveFocus) {
    BaseView::OnFocusChanged(isActiveFocus);
    autoFightPanel->OnFocusChanged(isActiveFocus);
}

// The next run doesn't start automatically if the player has ended this one in the pause menu.
bool SurvivalEndController::ShouldShowSurvivalAutoTimer() const {
    const auto& account = Account::Instance;
    const battle::QuestGame* const game = Get<foundation::IGamePlayer>()->GetGame();
    // The account comes first, because the later conditions read from it. A missing game counts as
    // one that the player hasn't ended in the pause menu.
    return account && !(game && game->IsSurvivalExit) && IsFocus() &&
           account->survivalManager->ShouldBeginNextFightAutomatically() &&
           account->profile->level >= account->SpeedAutoMinLevel;
}

// A player without a life first gets one for an advertisement, because the run would cost gems otherwise.
void SurvivalEndController::BeginFight() {
    // Check again, because the last life may have been used since the countdown began.
    if (isLeaving || !Account::Instance ||
        !Account::Instance->survivalManager->ShouldBeginNextFightAutomatically())
        return;
    // Set before the advertisement, so that neither button can start a second way out while the
    // answer is awaited.
    isLeaving = true;
    // The answer may arrive after the screen is gone, so the callback holds a Ref and tests it
    // first.
    const auto begin = [screen = engine::Ref(this)](bool hasLife) {
        if (!screen) return;
        if (!hasLife) {
            // The player stays on this screen, and its buttons have to work again.
            screen->isLeaving = false;
            return;
        }
        screen->Hide(false);
        SurvivalBattles::Start(true);
    };
    const auto ads = Find<net::IRewardedAds>();
    // If no life can be had for an advertisement, or there is no ad service, the run starts right
    // away.
    if (!Account::Instance->survivalManager->IsAvailableAdTicket() || !ads) return begin(true);
    ads->Show(net::AdType::FreeSurvivalLife, {}, {this, [this, begin] {
                                                      net::AdsBonuses::GetFreeSurvivalLife({this, begin});
                                                  }});
}

// ---- Buttons.

void SurvivalEndController::ClickRestart() {
    const auto& account = Account::Instance;
    if (isLeaving) return;
    // The price matters only without a ticket. With 0 tickets and too few gems the shop opens, and
    // isLeaving stays false, so that the player can try again after buying.
    if (account && account->survivalManager->tickets < 1 &&
        !account->CheckPrice(account->survivalManager->ticketPrice)) {
        if (const auto screens = Find<net::IRewardScreens>())
            screens->ShowGemShop(account->survivalManager->ticketPrice);
        return;
    }
    isLeaving = true;
    autoFightPanel->Stop();
    // Taking the animator out of the field keeps OnDestroyed from destroying it while it still
    // plays.
    if (const auto rewards = std::exchange(rewardAnimator, nullptr)) rewards->AnimateFull(true);
    ui::ScreenLoad::ShowNowBlack({nullptr, [screen = engine::Ref(this)] {
                                      if (screen) screen->Hide(false);
                                      // Restart is static and bound to the GamePlayer, because
                                      // this screen is already hidden and may be gone when it is
                                      // called.
                                      net::TCPConnection::Instance->RunIfEmptyCommands(
                                          {GamePlayer::Instance.Get(), [] { Restart(); }});
                                  }});
}

// Starts the same level again, from the point that the player has reached by now.
void SurvivalEndController::Restart() {
    GamePlayer& host = *GamePlayer::Instance;
    if (!host.GetGame()) return;
    // Has to happen before host.Restart, which begins the level with this information. Without an
    // account the step is left out.
    if (Account::Instance)
        battle_host::QuestGameFactory::CreateReplayInfoForSurvivalRestart(*host.GameInfo());
    host.Restart();
}

void SurvivalEndController::ClickExit() {
    // Tests and sets the flag in one step, so a second click, or the back key after a click, has
    // no effect.
    if (std::exchange(isLeaving, true)) return;
    autoFightPanel->Stop();
    LeaveBattle(std::exchange(rewardAnimator, nullptr), *this);
}

void SurvivalEndController::HandleBackKey() {
    // Until the sequence has shown the exit button, or while another dialog has the focus, the key
    // does nothing here.
    if (IsFocus() && finishButtonTweener->GetSceneObject().IsActive()) ClickExit();
}

void SurvivalEndController::OnDestroyed() {
    // The callbacks of the sequence refer to this screen, so none may run after it is destroyed.
    sequence.Kill();
    if (rewardAnimator) engine::Destroy(&rewardAnimator->GetSceneObject());
    BaseView::OnDestroyed();
}

}  // namespace meta
