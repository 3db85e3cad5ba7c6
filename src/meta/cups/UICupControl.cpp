/*
 * Shows one cup and lets the player complete it. UpdateData stores the cup, fills the name, the
 * model and the timer, and hands over to ShowState, which chooses between progress, button and
 * reward. ShowConditions comes last, because it runs only if ShowState has left the list active.
 * The other methods read the stored cup without a check, so UpdateData must have succeeded first.
 */
#include "meta/cups/UICupControl.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "meta/cups/CupModel.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/ProfileRequests.h"

namespace meta {

ENGINE_TYPE(UICupControl);

UICupControl* UICupControl::UpdateData(const net::Cup* value) {
    if (!value || !net::Account::Instance) return nullptr;
    cup = value;
    cupNameText->SetText(cup->LocalizedName());
    // Made on the first call only, so that repeated updates don't pile up models in the container.
    if (!cupInstance) cupInstance = MakeCup(cup->CupName, cupContainer);
    timerPanel->SetActive(cup->HasActiveTime());
    if (cup->HasActiveTime()) uiTimer->SetTargetTime(cup->ActiveTime());
    ShowState(cup->IsConditionsCompleted() && !cup->IsDone());
    if (listObject->IsActive()) ShowConditions();
    return this;
}

void UICupControl::ShowState(bool isReady) {
    // A ready cup without a reward still gets the button, but keeps its list and plays no sound.
    const bool hasReward = isReady && cup->HasReward();
    completeButtonObject->SetActive(isReady);
    progressDescriptionPanel->SetActive(!isReady && cup->RequiredConditions() > 1);
    bottomPanel->SetActive(!isReady && cup->RequiredConditions() > 1);
    rewardObject->SetActive(hasReward);
    listObject->SetActive(!hasReward);
    if (!isReady) progressBar->Init(cup->CompletedConditionsCount(), cup->RequiredConditions());
    if (!hasReward) return;
    messagePanel->SetActive(false);
    gratsPlayer->Play(gratsClip.Get());
}

void UICupControl::ShowConditions() {
    const int32_t count = cup->RequiredConditions();
    conditionsList->GetSceneObject().SetActive(count > 1);
    messagePanel->SetActive(count == 1);
    if (count == 0) listObject->SetActive(false);
    if (count == 1) {
        const net::CupCondition& only = cup->Conditions()[0];
        // With progress 3 of 5, the second line reads "3/5".
        messageText->SetText(
            fmt::format("{}\n{}/{}", only.LocalizedDescription(), only.progress, only.required));
    }
    // Inactive rows are searched too, since Fill may have hidden rows that are needed now.
    if (count > 1)
        UICupConditionItem::Fill(conditionsList->GetSceneObject().FindComponentsBelow<UICupConditionItem>(
                                     engine::Look::InactiveToo),
                                 *cup);
}

void UICupControl::UIClickComplete() {
    // The first click gets the old value, false, and goes on; further clicks return until the
    // callback clears the flag.
    if (std::exchange(requestCompleteCup, true)) return;
    Hide();
    net::ServerRequest::CompleteCup(cup->CupName, {this, [this] { requestCompleteCup = false; }});
}

void UICupControl::OnShowComplete() {
    UIControl::OnShowComplete();
    REPORT(UIShowView, "CupsView");
}

}  // namespace meta
