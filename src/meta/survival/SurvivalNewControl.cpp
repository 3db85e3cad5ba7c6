/*
 * Shows the survival stages as pages to swipe through and starts a run in the player's current
 * stage. OnUpdateData copies stage and distance from the SurvivalManager into the list and then
 * refreshes the texts and the offer around it. Swiping changes only what is in view, so
 * RunProcessStartGame scrolls back to the current stage before it starts the run. What OnEnabled
 * connects to the list's pages and the offers, OnDisabled has to disconnect again.
 */
#include "meta/survival/SurvivalNewControl.h"

#include <fmt/format.h>

#include "base/text/Words.h"
#include "engine/input/EventSystem.h"
#include "engine/routines/Routines.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"
#include "widgets/hints/ChestHint.h"

namespace meta {

ENGINE_TYPE(SurvivalNewControl);

namespace {

// Needs an account, because Instance is used without a test.
const net::SurvivalManager& MyRuns() { return *net::Account::Instance->survivalManager; }

}  // namespace

void SurvivalNewControl::OnBeforeShowing() {
    SurvivalBase::OnBeforeShowing();
    slideToActive = true;
}

void SurvivalNewControl::OnEnabled() {
    SurvivalBase::OnEnabled();
    swipeListControl->ClickedOnItem.Set(this, [this] { UIClickedItemSwipeList(); });
    swipeListControl->ChangedPage.Add<&SurvivalNewControl::HandlerOnPageChanged>(this);
    // Remembered because Account::Instance may be another one by the time of OnDisabled, and the
    // handler has to be removed where it was added.
    offers = net::Account::Instance;
    if (offers) offers->offerManager->Updated.Add<&SurvivalNewControl::ShowOffer>(this);
}

// Taps have to be enabled again if the page is closed while it still scrolls.
void SurvivalNewControl::OnDisabled() {
    HoldTouches(false);
    // Lets go of a scroll that is still under way. The call above has already done what the
    // routine would do after its wait.
    running = {};
    swipeListControl->ChangedPage.Remove<&SurvivalNewControl::HandlerOnPageChanged>(this);
    if (const auto shown = std::exchange(offers, nullptr))
        shown->offerManager->Updated.Remove<&SurvivalNewControl::ShowOffer>(this);
    SurvivalBase::OnDisabled();
}

void SurvivalNewControl::OnUpdateData(bool animated) {
    SurvivalBase::OnUpdateData(animated);
    // Index and distance have to be set before UpdateData, because the pages are filled from them.
    swipeListControl->CurrentIndex = MyRuns().stage;
    swipeListControl->CurrentValue = MyRuns().distance;
    // The flag is used up here: the first update after OnBeforeShowing passes true, later ones
    // only for a new stage.
    swipeListControl->UpdateData(std::exchange(slideToActive, false) || MyRuns().IsNewStage);
    ShowAppeal();
    ShowRecord();
    ShowOffer(net::Account::Instance->offerManager->data);
}

void SurvivalNewControl::ShowOffer(const net::CampaignHeroOffer::Data& data) {
    offerUpgradeHeroButton->UpdateView(data.GetStarterPackItemStore(battle::HeroEnum::Frost_Mage));
}

// Shows the distance to the next stage.
void SurvivalNewControl::ShowAppeal() {
    const auto& checkpoints = MyRuns().survivalInfo.checkpointsInfo;
    auto appeal = engine::Engine::Get().localization.Translate("SURVIVAL_APPEAL");
    appealObject->SetActive(appeal && !checkpoints.empty());
    // Without a checkpoint there is no distance to name, and back() must not be called on an empty
    // list.
    if (!appeal || checkpoints.empty()) return;
    base::ReplaceAll(*appeal, "{distance}", std::to_string(checkpoints.back().Distance()));
    appealText->SetText(*appeal);
}

void SurvivalNewControl::ShowRecord() {
    recordObject->SetActive(MyRuns().record > 0);
    const std::string record = foundation::Terms::Say("SURVIVOR/RECORD");
    recordText->SetText(fmt::format("{}: {}m", record, MyRuns().record));
}

// Both texts are about the player's own stage, so they give way while another page is in view.
void SurvivalNewControl::HandlerOnPageChanged(int page, bool animated) {
    const bool isCurrent = page == swipeListControl->CurrentIndex;
    for (const auto& tween : {appealTween, recordTween}) tween->TryToggle(isCurrent, animated);
}

void SurvivalNewControl::UIClickedItemSwipeList() {
    // A tap on any other page does nothing.
    if (swipeListControl->IsAtCurrent()) ClickContinue();
}

void SurvivalNewControl::ClickChest() {
    if (IsChestEarned()) return net::SurvivalManager::SurvivalOpenChest();
    // The hint opens above the chest, so that it doesn't cover it.
    using Settings = ui::BubbleBase::Settings;
    Settings settings(Settings::Preset::ByEdgeAndCenterView, nullptr, &ChestRect(), false);
    settings.preferEdgeAttach = ui::BubbleBase::Edge::Top;
    settings.targetPadding.top = settings.targetPadding.bottom = -25;
    widgets::ChestHint::ShowContent(MyRuns().chestType, settings);
}

void SurvivalNewControl::RunProcessStartGame() {
    background->Play("iddle");
    if (swipeListControl->IsAtCurrent()) return SurvivalBase::RunProcessStartGame();
    // A second start during the scroll is ignored, otherwise two runs would be started.
    if (!running.IsRunning()) running = engine::StartRoutine(*this, ScrollBackAndRun());
}

// Scrolls back first, so that the player sees the stage in which the run takes place.
engine::Routine SurvivalNewControl::ScrollBackAndRun() {
    constexpr float way = 1.5f;
    HoldTouches(true);
    swipeListControl->ChangePage(swipeListControl->CurrentIndex, true);
    // Counts real time, so a changed game speed doesn't alter the wait.
    co_await engine::RealSeconds(way);
    HoldTouches(false);
    SurvivalBase::RunProcessStartGame();
    // Jumps without animation, so that the list rests on the stage even if the scroll was cut
    // short.
    swipeListControl->ChangePage(swipeListControl->CurrentIndex, false);
}

void SurvivalNewControl::HoldTouches(bool value) {
    // Acts only on a change. OnDisabled can therefore pass false at any time without enabling
    // input that this page hasn't disabled.
    if (std::exchange(holdsTouches, value) != value) engine::Engine::Get().eventSystem.SetEnabled(!value);
}

}  // namespace meta
