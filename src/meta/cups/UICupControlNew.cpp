/*
 * Fills the carousel's dialog. Init aims the swipe list at the last campaign cup, subscribes to
 * its page changes and draws the given cup; from then on, each change of page sends the cup of
 * that page through UpdateData.
 */
#include "meta/cups/UICupControlNew.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/cups/CupManager.h"

namespace meta {

ENGINE_TYPE(UICupControlNew);

void UICupControlNew::Init(const net::Cup& value) {
    net::CupManager& cups = *net::Account::Instance->cupManager;
    // Set before the list is activated, because ScrollToDefault takes its page from CursorIndex.
    swipeListControl->CurrentIndex = swipeListControl->CursorIndex =
        cups.GetCampaignCupIndex(cups.GetLastCampaignCup().CupName);
    swipeListControl->GetSceneObject().SetActive(true);
    swipeListControl->ChangedPage.Set(
        this, [this, &cups](int page, bool) { UpdateData(cups.GetCampaignCupByIndex(page)); });
    UpdateData(value);
}

void UICupControlNew::UpdateData(const net::Cup& value) {
    // A cup that is already done counts as not ready, so it shows its progress and no button.
    const bool isReady = value.IsConditionsCompleted() && !value.IsDone();
    cupNameText->SetText(value.LocalizedName());
    completeButtonObject->SetActive(isReady);
    progressDescriptionPanel->SetActive(!isReady);
    if (!isReady) progressBar->Init(value.CompletedConditionsCount(), value.RequiredConditions());
    UICupConditionItem::Fill(
        conditionsList->GetSceneObject().FindComponentsBelow<UICupConditionItem>(engine::Look::InactiveToo),
        value);
}

void UICupControlNew::UIClickComplete() {
    // The flag is never cleared in this class, so only the first click hides the dialog.
    if (!std::exchange(request, true)) Hide();
}

void UICupControlNew::OnShowComplete() {
    UIControl::OnShowComplete();
    REPORT(UIShowView, "CupsView");
}

}  // namespace meta
