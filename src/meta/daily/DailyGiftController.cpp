/*
 * Spreads the account's daily rewards over the calendar's items and forwards their clicks as one
 * event, so that the dialog around it decides how a gift is claimed.
 */
#include "meta/daily/DailyGiftController.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/requests/AdministrativeRequests.h"

namespace meta {

ENGINE_TYPE(DailyGiftController);

void DailyGiftController::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& gifts = net::Account::Instance->dailyRewards;
    for (size_t i = 0; i < simpleElements.size(); i++) {
        DailyGiftItem& item = *simpleElements[i];
        // With 7 items and 5 gifts, items 5 and 6 are hidden. Gifts beyond the last item aren't
        // shown.
        item.GetSceneObject().SetActive(i < gifts.size());
        if (i >= gifts.size()) continue;
        item.Init(gifts[i], GetRect());
        item.onClickedReward.Set(this,
                                 [this](DailyGiftItem& clicked) { DailyGiftItemClickedEvent(clicked); });
    }
}

void DailyGiftController::UIPlus1Day() {
    constexpr int32_t secondsADay = 86'400;
    net::ServerRequest::GoToTheFuture(secondsADay);
}

}  // namespace meta
