/*
 * Declares an event's shop and the view for one of its chests. The inherited ClickBuy drives a
 * purchase: it asks the view for the points, compares them with the price and then calls Buy.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"
#include "meta/events/EventItem.h"
#include "net/events/SVEvent.h"
#include "widgets/BaseView.h"

namespace meta {

// A chest, with the number that the player can still buy.
class SVEventItem : public EventItem {
public:
    void UpdateData(const net::SVEvent::ItemData& item);
    void ShowHint() override;

private:
    std::optional<int32_t> GetPoints() const override;
    void Buy() override;

    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestImage;
    engine::Ref<engine::SceneObject> countObject;
    engine::Ref<engine::Text> countText;
    // Empty until the first UpdateData, which therefore has to come before Buy and ShowHint.
    std::optional<net::SVEvent::ItemData> itemData;

    ENGINE_CLASS(SVEventItem, (EventItem), (chestsSprites, chestImage, countObject, countText))
};

// The shop of the survivors' event.
class SVEventDialog : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::Text> pointsText;
    // Matched with the event's items by index, so the order here decides which view shows which
    // chest.
    std::vector<engine::Ref<SVEventItem>> listItems;

    ENGINE_CLASS(SVEventDialog, (widgets::BaseView), (pointsText, listItems))
};

}  // namespace meta
