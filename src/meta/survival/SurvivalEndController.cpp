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
using net::Account;

namespace meta {

ENGINE_TYPE(SurvivalEndController);

void SurvivalEndController::Open(const battle_host::SurvivalResult& result) {
    constexpr float beforeButtons = 0.25f, beforeRecord = 0.6f;
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    auto& screen = stack.Create<SurvivalEndController>(ui::DialogMode::FullscreenTransparentWithPanel, false);
    // A new stage is celebrated after it.
    stack.LockInterfaceAuto(screen);
    screen.endStage = result.endStage;
    screen.distanceText->SetText(fmt::format("{}m", result.distance));
    ui::KeyController::RegisterHandlerWithPriority<&SurvivalEndController::HandleBackKey>(
        ui::KeyController::escape, &screen, ui::KeyController::MAX_PRIORITY);
    screen.Show();
    screen.ShowReward(result.reward);
    const engine::Sequence steps = engine::MakeSequence();
    steps.AppendInterval(result.starsSeconds + beforeButtons).AppendCallback(&screen, [&screen] {
        screen.ShowButtons();
    });
    if (result.isNewRecord)
        steps.AppendInterval(beforeRecord).AppendCallback(&screen, [&screen] { screen.ShowNewRecord(); });
    screen.sequence = steps;
}

void SurvivalEndController::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    survivalContinueButton->UpdateData();
    const net::SurvivalManager& runs = *Account::Instance->survivalManager;
    const bool hasBoosters = runs.boostersCount < net::SurvivalManager::MAX_VIEW_BOOSTERS;
    boostersCountText->GetSceneObject().SetActive(hasBoosters);
    const std::string title = foundation::Terms::Say("BOOSTERS");
    boostersCountText->SetText(fmt::format("{}: {}/{}", title, runs.boostersCount, runs.maxBoostersCount));
}

void SurvivalEndController::ShowReward(const net::SimpleReward& reward) {
    if (!Account::Instance) return;
    const auto* const canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    rewardAnimator = &widgets::RewardItemCreator::Create(*canvas);
    RewardAnimator::Data data;
    data.reward = reward;
    rewardAnimator->Initialize(data, false, true);
    rewardAnimator->AnimateIntroduce(true, true, widgets::TypeStartAnimation::ScaleFade);
}

void SurvivalEndController::ShowButtons() {
    ui::TweenShow(*finishButtonTweener, true, true);
    // The next run is in another land.
    if (endStage) return;
    if (ShouldShowSurvivalAutoTimer()) autoFightPanel->Begin({this, [this] { BeginFight(); }});
    ui::TweenShow(*continueButtonTweener, true, true);
    survivalAdButton->UpdateData(true);
}

// ---- The next run, by itself.

void SurvivalEndController::OnFocusChanged(bool isActiveFocus) {
    BaseView::OnFocusChanged(isActiveFocus);
    autoFightPanel->OnFocusChanged(isActiveFocus);
}

// Not for who has left the last one.
bool SurvivalEndController::ShouldShowSurvivalAutoTimer() const {
    const auto& account = Account::Instance;
    const battle::QuestGame* const game = Find<foundation::IGamePlayer>()->GetGame();
    return account && !(game && game->IsSurvivalExit) && IsFocus() &&
           account->survivalManager->ShouldBeginNextFightAutomatically() &&
           account->profile->level >= account->SpeedAutoMinLevel;
}

// Without a life it waits for that of an advertisement, or it would cost gems.
void SurvivalEndController::BeginFight() {
    // Meanwhile the last life may have gone.
    if (isLeaving || !Account::Instance ||
        !Account::Instance->survivalManager->ShouldBeginNextFightAutomatically())
        return;
    isLeaving = true;
    const auto begin = [screen = engine::Ref(this)](bool hasLife) {
        if (!screen) return;
        if (!hasLife) {
            screen->isLeaving = false;
            return;
        }
        screen->Hide(false);
        SurvivalBattles::Start(true);
    };
    const auto ads = Find<net::IRewardedAds>();
    if (!Account::Instance->survivalManager->IsAvailableAdTicket() || !ads) return begin(true);
    ads->Show(net::AdType::FreeSurvivalLife, {}, {this, [this, begin] {
                                                      net::AdsBonuses::GetFreeSurvivalLife({this, begin});
                                                  }});
}

// ---- The ways on.

void SurvivalEndController::ClickRestart() {
    const auto& account = Account::Instance;
    if (isLeaving) return;
    if (account && account->survivalManager->tickets < 1 &&
        !account->CheckPrice(account->survivalManager->ticketPrice)) {
        if (const auto screens = Find<net::IRewardScreens>())
            screens->ShowGemShop(account->survivalManager->ticketPrice);
        return;
    }
    isLeaving = true;
    autoFightPanel->Stop();
    if (const auto rewards = std::exchange(rewardAnimator, nullptr)) rewards->AnimateFull(true);
    ui::ScreenLoad::ShowNowBlack({nullptr, [screen = engine::Ref(this)] {
                                      if (screen) screen->Hide(false);
                                      net::TCPConnection::Instance->RunIfEmptyCommands(
                                          {GamePlayer::Instance.Get(), [] { Restart(); }});
                                  }});
}

// The same level, from where the last run has led to.
void SurvivalEndController::Restart() {
    GamePlayer& host = *GamePlayer::Instance;
    if (!host.GetGame()) return;
    if (Account::Instance)
        battle_host::QuestGameFactory::CreateReplayInfoForSurvivalRestart(*host.GameInfo());
    host.Restart();
}

void SurvivalEndController::ClickExit() {
    if (std::exchange(isLeaving, true)) return;
    autoFightPanel->Stop();
    LeaveBattle(std::exchange(rewardAnimator, nullptr), *this);
}

void SurvivalEndController::HandleBackKey() {
    if (IsFocus() && finishButtonTweener->GetSceneObject().IsActive()) ClickExit();
}

void SurvivalEndController::OnDestroyed() {
    sequence.Kill();
    if (rewardAnimator) engine::Destroy(&rewardAnimator->GetSceneObject());
    BaseView::OnDestroyed();
}

}  // namespace meta
