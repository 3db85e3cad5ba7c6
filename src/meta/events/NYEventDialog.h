#pragma once

#include "meta/events/EventItem.h"
#include "meta/store/UIStoreItem.h"
#include "net/events/NYEvent.h"
#include "ui/controls/BubbleBase.h"
#include "widgets/BaseView.h"

namespace meta {

// The hint with the guaranteed contents of an item.
class NYChestHint : public ui::BubbleBase {
public:
    void InitializeWithChest(const net::NYEvent::ItemData& item);

private:
    engine::Ref<engine::Text> currencyText;

    ENGINE_CLASS(NYChestHint, (ui::BubbleBase), (currencyText))
};

class NYEventItem : public EventItem {
public:
    void UpdateData(const net::NYEvent::ItemData& item);
    void ClickBuy() override;
    void ShowHint() override;

private:
    std::optional<int32_t> GetPoints() const override;
    void Buy() override;

    bool IsForMoney() const { return !itemData->inapp.empty(); }

    std::optional<net::NYEvent::ItemData> itemData;
    // Sells the item if it costs real money. If this is null, such an item is hidden.
    engine::Ref<UIStoreItem> uiStoreItem;

    ENGINE_CLASS(NYEventItem, (EventItem), (uiStoreItem))
};

// The winter event's shop.
class NYEventDialog : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::Text> pointsText;
    std::vector<engine::Ref<NYEventItem>> listItems;

    ENGINE_CLASS(NYEventDialog, (widgets::BaseView), (pointsText, listItems))
};

}  // namespace meta
