/*
 * Feeds the swipe list from the account's campaign cups. SetParameters gives the list its size and
 * limits, and UpdateItemSwapeList turns the cup at an index into a state that the item draws. Both
 * need a logged-in account.
 */
#include "meta/cups/UICupSwipeListControl.h"

#include "engine/types/DefineType.h"
#include "meta/cups/CupModel.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"

namespace meta {

ENGINE_TYPE(UICupSwipeListControlItem);
ENGINE_TYPE(UICupSwipeListControl);

namespace {

net::CupManager& CampaignCups() { return *net::Account::Instance->cupManager; }

}  // namespace

void UICupSwipeListControlItem::UpdateData(SwipeListItemState state, int index) {
    State = state;
    // The model is made once, for the index of the first update; later updates change only the
    // state.
    if (!cupInstance) cupInstance = MakeCup(CampaignCups().GetCampaignCupByIndex(index).CupName, cupNode);
    lockObject->SetActive(state == SwipeListItemState::Close);
    effectCanvasGroup->GetSceneObject().SetActive(state == SwipeListItemState::Current);
}

void UICupSwipeListControl::SetParameters() {
    net::CupManager& cups = CampaignCups();
    parameters.pageCount = cups.GetCampaignCupsCount();
    parameters.firstVisibleItemIndex = 0;
    parameters.swapPageLimit0 = 0;
    // With 10 cups and the last campaign cup at index 4, pageCount is 10 but the limits are 0 and
    // 4.
    parameters.swapPageLimit1 = cups.GetCampaignCupIndex(cups.GetLastCampaignCup().CupName);
}

// The cup that is being played for is shown with a lock.
void UICupSwipeListControl::UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) {
    using enum UICupSwipeListControlItem::SwipeListItemState;
    static_cast<UICupSwipeListControlItem&>(item).UpdateData(
        CampaignCups().GetCampaignCupByIndex(index).IsActive() ? Close : Open, index);
}

}  // namespace meta
