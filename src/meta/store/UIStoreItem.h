#pragma once

#include <string_view>

#include "meta/store/UIStoreItemBase.h"
#include "ui/controls/UITimer.h"

namespace meta {

// Cards that end together.
class SpecialOfferGroup : public engine::Component {
public:
    engine::Ref<ui::UITimer> timer;

    ENGINE_CLASS(SpecialOfferGroup, (engine::Component), (timer))
};

// The card of a pack: its price and the crossed-out one, how long it is sold, and how often. What it holds is
// shown by what derives from it.
class UIStoreItem : public UIStoreItemBase {
public:
    bool HidePrice() const { return hidePrice; }
    void SetHidePrice(bool value);
    // Null without one.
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

    // All but the price may be missing.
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
