/*
 * Shows the player's points and an event's chests, and buys a chest for points. On a data update
 * the dialog passes each entry to the view at the same index, which copies it; the purchase and
 * the hint later take the chest from that copy.
 */
#include "meta/events/SVEventDialog.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/requests/ChestRequests.h"
#include "widgets/hints/ChestHint.h"

using net::Account;

namespace meta {

ENGINE_TYPE(SVEventItem);
ENGINE_TYPE(SVEventDialog);

void SVEventItem::UpdateData(const net::SVEvent::ItemData& item) {
    itemData = item;
    Show(item.price, item.count > 0);
    chestImage->SetSprite(chestsSprites->GetSprite(item.chest));
    // With a count of 1 the chest is still on sale but has no number, and at 0 the call to Show
    // has already marked it as complete.
    countObject->SetActive(item.count > 1);
    countText->SetText(std::to_string(item.count));
}

std::optional<int32_t> SVEventItem::GetPoints() const {
    const auto& event = Account::Instance->svEvent;
    return event ? std::optional(event->points) : std::nullopt;
}

void SVEventItem::Buy() { net::ServerRequest::BuySVItem(itemData->id); }

// The hint opens above the chest, so that it doesn't cover the price.
void SVEventItem::ShowHint() {
    widgets::ChestHint::ShowContent(itemData->chest, HintTarget(), ui::BubbleBase::Edge::Top);
}

void SVEventDialog::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& event = Account::Instance->svEvent;
    if (!event) return;
    pointsText->SetText(std::to_string(event->points));
    for (size_t i = 0; i < std::min(listItems.size(), event->items.size()); ++i)
        listItems[i]->UpdateData(event->items[i]);
}

}  // namespace meta
