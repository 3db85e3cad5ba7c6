#pragma once

#include <string_view>

#include "meta/store/UIStoreItemBase.h"
#include "ui/controls/UITimer.h"

namespace meta {

// A group of cards that are on sale until the same time.
class SpecialOfferGroup : public engine::Component {
public:
    engine::Ref<ui::UITimer> timer;

    ENGINE_CLASS(SpecialOfferGroup, (engine::Component), (timer))
};

// The card of a pack, with the current and the old price, the remaining time and the limit of purchases.
// Derived classes show the contents.
class UIStoreItem : public UIStoreItemBase {
public:
    bool HidePrice() const { return hidePrice; }
    void SetHidePrice(bool value);
    // Null if the card has no timer.
    ui::UITimer* GetTimer() const { return timerControl.Get(); }

protected:
    void OnUpdateData() override;

    // The area that a hint may use.
    engine::Ref<engine::RectTransform> viewPort;

private:
    void ShowPrice(const net::StoreItem& item);
    void ShowTitle(const net::StoreItem& item);
    void ShowTimer(const net::StoreItem& item);
    void ShowLimit(const net::StoreItem& item);
    void ShowProfit(const net::StoreItem& item);

    // These are null where the template doesn't have them.
    engine::Ref<engine::SceneObject> saleObject, profitObject, oldPriceObject, countPurchasesObject,
        timerObject, buyObject;
    engine::Ref<engine::Text> profitText, oldPriceText, actualPriceText, priceTextPro, countPurchasesText,
        limitText, titleText;
    engine::Ref<ui::UITimer> timerControl;
    bool hidePrice = false;

    ENGINE_CLASS(UIStoreItem, (UIStoreItemBase),
                 (viewPort, saleObject, profitObject, oldPriceObject, countPurchasesObject, timerObject,
                  buyObject, profitText, oldPriceText, actualPriceText, priceTextPro, countPurchasesText,
                  limitText, titleText, timerControl, hidePrice))
};

}  // namespace meta
