/*
 * Shows the player's points and an event's items, and sells each item either for points or through
 * the store for real money. The dialog hands each entry to the view at the same index, and the
 * view keeps a copy. Clicks and hints read that copy, so UpdateData has to run before them.
 */
#include "meta/events/NYEventDialog.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/requests/ChestRequests.h"
#include "net/store/StoreManager.h"

using net::Account;

namespace meta {

ENGINE_TYPE(NYChestHint);
ENGINE_TYPE(NYEventItem);
ENGINE_TYPE(NYEventDialog);

void NYChestHint::InitializeWithChest(const net::NYEvent::ItemData& item) {
    std::string text;
    for (const auto& drop : {item.gems, item.gold, item.exp})
        if (drop) text += drop->ToRichStringWithSpace() + "\n";
    // Each reward ends with a line break, so the last one is cut off. Without rewards the text is
    // empty, and pop_back must not be called on it.
    if (!text.empty()) text.pop_back();
    currencyText->SetText(text);
    SetSize();
    SetBubble();
    Show();
}

void NYEventItem::UpdateData(const net::NYEvent::ItemData& item) {
    itemData = item;
    GetSceneObject().SetActive(IsForMoney() ? uiStoreItem != nullptr : item.price.has_value());
    if (!IsForMoney() && item.price) Show(*item.price, item.state == 0);
    if (!IsForMoney() || !uiStoreItem) return;
    ShowState(item.state == 0);
    // The store item is set up again only when the product differs, so repeated updates leave it
    // alone.
    if (!uiStoreItem->Data() || uiStoreItem->Data()->Id != item.inapp)
        uiStoreItem->Initialize(Account::Instance->storeManager->GetOrCreateStoreItem(item.inapp));
}

void NYEventItem::ClickBuy() { IsForMoney() ? uiStoreItem->InitiatePurchase() : EventItem::ClickBuy(); }

std::optional<int32_t> NYEventItem::GetPoints() const {
    const auto& event = Account::Instance->nyEvent;
    return event ? std::optional(event->points) : std::nullopt;
}

void NYEventItem::Buy() { net::ServerRequest::BuyNYItem(itemData->id); }

void NYEventItem::ShowHint() {
    ui::BubbleBase::Settings settings;
    settings.target = &HintTarget();
    settings.preferEdgeAttach = ui::BubbleBase::Edge::Top;
    ui::BubbleBase::Create<NYChestHint>(settings).InitializeWithChest(*itemData);
}

void NYEventDialog::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& event = Account::Instance->nyEvent;
    if (!event) return;
    pointsText->SetText(std::to_string(event->points));
    // The shorter list sets the limit: surplus views keep their state, and surplus items aren't
    // shown.
    for (size_t i = 0; i < std::min(listItems.size(), event->items.size()); ++i)
        listItems[i]->UpdateData(event->items[i]);
    Account::Instance->storeManager->FetchAdditional();
}

}  // namespace meta
