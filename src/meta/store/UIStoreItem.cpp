/*
 * Draws the card of a pack: its price, title, remaining time, purchase limit and profit label.
 * UIStoreItemBase holds the item and calls OnUpdateData when the item is set or changes and when
 * the card is enabled. Each call decides anew what is visible, so a card can follow its item
 * through all states. Parts that a template may lack are checked before use.
 */
#include "meta/store/UIStoreItem.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/time/Clock.h"

using foundation::Terms;

namespace meta {

ENGINE_TYPE(SpecialOfferGroup);
ENGINE_TYPE(UIStoreItem);

namespace {

void ShowObject(const engine::Ref<engine::SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}
void ShowText(const engine::Ref<engine::Text>& text, bool isShown, const std::string& value = {}) {
    if (!text) return;
    text->GetSceneObject().SetActive(isShown);
    if (isShown) text->SetText(value);
}

}  // namespace

void UIStoreItem::SetHidePrice(bool value) {
    hidePrice = value;
    // OnUpdateData needs an item. Before Initialize the flag is only stored, and the first drawing
    // takes it into account.
    if (Data()) OnUpdateData();
}

void UIStoreItem::OnUpdateData() {
    // The base class raises DataUpdated within this call, so its listeners run before the parts
    // below are drawn.
    UIStoreItemBase::OnUpdateData();
    const net::StoreItem& item = *Data();
    ShowPrice(item);
    ShowTitle(item);
    ShowTimer(item);
    ShowLimit(item);
    ShowProfit(item);
    // Cards of a group share this timer, and each one writes its own time, so they should all end
    // together.
    const auto* const group = GetSceneObject().FindComponentAbove<SpecialOfferGroup>();
    if (group && group->timer && item.ValidTime) group->timer->SetTargetTime(*item.ValidTime);
}

void UIStoreItem::ShowPrice(const net::StoreItem& item) {
    const bool isShown = item.State != net::StoreItemState::Initialising && !hidePrice;
    const std::string old = item.LocalizedClearancePriceString();
    // The pair of old and current price needs all three of its objects. If one is missing, or
    // there is no old price, priceTextPro shows the current price alone. buyObject depends only on
    // hidePrice and so stays visible while the item is initialising.
    const bool hasOld = isShown && !old.empty() && oldPriceObject && oldPriceText && actualPriceText;
    ShowObject(buyObject, !hidePrice);
    ShowText(priceTextPro, isShown && !hasOld, item.LocalizedPriceString());
    ShowObject(oldPriceObject, hasOld);
    if (!hasOld) return;
    actualPriceText->SetText(item.LocalizedPriceString());
    oldPriceText->SetText(old);
}

void UIStoreItem::ShowTitle(const net::StoreItem& item) {
    if (!titleText) return;
    const std::string title = item.LocalizedTitle();
    // Switches the parent of the text, so that whatever surrounds the title disappears with it.
    titleText->GetSceneObject().GetParent()->SetActive(!title.empty());
    titleText->SetText(title);
}

void UIStoreItem::ShowTimer(const net::StoreItem& item) {
    if (!timerObject || !timerControl) return;
    // A time that has already passed is treated like none, and the timer is hidden.
    const bool isRunning = item.ValidTime && *item.ValidTime > foundation::Now();
    timerObject->SetActive(isRunning);
    if (isRunning) timerControl->SetTargetTime(*item.ValidTime);
}

void UIStoreItem::ShowLimit(const net::StoreItem& item) {
    // Tests whether the two numbers are set, not whether they are above zero: a Count of 0 still
    // shows the limit.
    const bool isLimited = !item.ResetMode.empty() && item.Count && item.MaxCount;
    ShowObject(countPurchasesObject, isLimited);
    if (!isLimited) return;
    // Count is what remains. With a MaxCount of 5 and a Count of 3, 2 are bought and the text gets
    // "2/5". A Count above MaxCount gives 0, not a negative number.
    const int32_t bought = std::max(*item.MaxCount - *item.Count, 0);
    const auto show = [](const engine::Ref<engine::Text>& text, std::string_view term,
                         const std::string& count) {
        if (text) text->SetText(Terms::Translate(term, "{count}", count).value_or(""));
    };
    show(countPurchasesText, "SHOP/R_" + item.ResetMode, std::to_string(*item.MaxCount));
    show(limitText, "SHOP/LIMIT", fmt::format("{}/{}", bought, *item.MaxCount));
}

void UIStoreItem::ShowProfit(const net::StoreItem& item) {
    // "SALE" is a marker for saleObject. In a template without that object, it is shown like any
    // other profit text.
    const bool isSale = item.Profit == "SALE" && saleObject;
    ShowObject(saleObject, isSale);
    ShowObject(profitObject, !isSale && !item.Profit.empty());
    if (profitText) profitText->SetText(item.Profit);
}

}  // namespace meta
