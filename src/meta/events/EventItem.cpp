#include "meta/events/EventItem.h"

#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"
#include "ui/controls/FlowTooltip.h"

namespace meta {

ENGINE_TYPE(EventItem);

void EventItem::Show(const foundation::PriceInfo& value, bool isOnSale) {
    price = value.Value;
    priceText->SetText(value.ToRichString());
    ShowState(isOnSale);
}

void EventItem::ShowState(bool isOnSale) {
    buttonObject->SetActive(isOnSale);
    completeObject->SetActive(!isOnSale);
}

// Does nothing while a request is pending, because a second tap would buy the item twice.
void EventItem::ClickBuy() {
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    const auto points = GetPoints();
    if (!points) return GetSceneObject().FindComponentAbove<ui::UIControl>()->Hide();
    if (*points < price) {
        ui::FlowTooltip::ShowHint(ui::FlowTooltip::NO_NY_CURRENCY);
        return;
    }
    Buy();
}

}  // namespace meta
