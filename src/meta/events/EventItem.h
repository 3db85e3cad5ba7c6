#pragma once

#include "engine/text/Text.h"
#include "foundation/account/PriceInfo.h"
#include "ui/controls/UIControl.h"

namespace meta {

// An item in the shop of an event. Its button shows the price until the item is sold out.
class EventItem : public engine::RectComponent {
public:
    virtual void ClickBuy();
    // Shows what the item may contain.
    virtual void ShowHint() = 0;

protected:
    void Show(const foundation::PriceInfo& price, bool isOnSale);
    void ShowState(bool isOnSale);
    // The player's points, or nullopt once the event is over.
    virtual std::optional<int32_t> GetPoints() const = 0;
    virtual void Buy() = 0;
    engine::RectTransform& HintTarget() const { return *infoHintRect; }

private:
    engine::Ref<engine::Text> priceText;
    engine::Ref<engine::SceneObject> buttonObject, completeObject;
    engine::Ref<engine::RectTransform> infoHintRect;
    int32_t price = 0;

    ENGINE_CLASS(EventItem, (engine::RectComponent),
                 (priceText, buttonObject, completeObject, infoHintRect, ClickBuy, ShowHint))
};

}  // namespace meta
