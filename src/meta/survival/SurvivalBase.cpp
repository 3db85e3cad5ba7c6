/*
 * Fills the shared parts of the survival pages from the account's SurvivalManager: the start
 * button, the advertisement button, the timer for the next life and the chest. Derived pages
 * decide what a tap on the chest does, and may replace how a run starts. OnBeforeShowing leaves a
 * flag that the next OnEnabled uses up. Updates need an account.
 */
#include "meta/survival/SurvivalBase.h"

#include <fmt/format.h>

#include "battle/modes/Constants.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/survival/SurvivalBattles.h"
#include "net/account/Account.h"
#include "net/shell/IRewardScreens.h"
#include "net/survival/SurvivalManager.h"

using net::Account, net::SurvivalManager;

namespace meta {

ENGINE_TYPE(SurvivalBase);

void SurvivalBase::OnCreated() {
    // Goes through the virtual method, so the derived page's version runs.
    chest->onClick.Set(this, [this] { ClickChest(); });
}

void SurvivalBase::OnEnabled() {
    BaseView::OnEnabled();
    const bool animated = std::exchange(animateActivating, false);
    // UpdateData only plays the appearance of an inactive button, so the button has to be hidden
    // first.
    if (animated) survivalAdButton->HideButton();
    survivalAdButton->UpdateData(animated);
}

void SurvivalBase::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    survivalContinueButton->UpdateData();
    survivalAdButton->UpdateData(animated);
    UpdateTicketsTime();
    UpdateChestButton(animated);
}

void SurvivalBase::UpdateTicketsTime() {
    const SurvivalManager& runs = *Account::Instance->survivalManager;
    const bool isWaiting = runs.IsLifeAwaited();
    ticketsTime->GetSceneObject().SetActive(isWaiting);
    if (isWaiting) ticketsTime->SetTargetTime(runs.ticketTime);
}

void SurvivalBase::UpdateChestButton(bool animated) {
    const SurvivalManager& runs = *Account::Instance->survivalManager;
    // The two values of chestState with a visible chest; for any other value the chest is hidden.
    // The distance panel belongs to the first only.
    enum { Waits, IsEarned };
    const bool isWaiting = runs.chestState == Waits;
    chest->GetSceneObject().SetActive(isWaiting || runs.chestState == IsEarned);
    chestTextPanel->SetActive(isWaiting);
    if (chest->GetSceneObject().IsActive())
        chest->SetState(runs.chestType, true, runs.chestState == IsEarned, animated);
    chestText->SetText(fmt::format("{}m", battle::Constants::GetCheckpointDistanceInt(runs.chestCheckpoint)));
}

void SurvivalBase::ClickContinue() {
    const SurvivalManager& runs = *Account::Instance->survivalManager;
    // With a life left, the price isn't checked. With 0 lives, the run starts if CheckPrice
    // accepts the price, and otherwise the gem shop opens for that price.
    if (runs.tickets > 0 || Account::Instance->CheckPrice(runs.ticketPrice)) return RunProcessStartGame();
    if (const auto screens = foundation::ObjectExtensions::Find<net::IRewardScreens>())
        screens->ShowGemShop(runs.ticketPrice);
}

void SurvivalBase::RunProcessStartGame() { SurvivalBattles::Start(false); }

}  // namespace meta
