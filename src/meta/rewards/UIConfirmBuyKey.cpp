/*
 * Shows a price and what it buys, such as "+5" for a value of 5, and leaves the purchase to the
 * handlers of EventConfirm.
 */
#include "meta/rewards/UIConfirmBuyKey.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(UIConfirmBuyKey);

void UIConfirmBuyKey::Init(const foundation::PriceInfo& price, const foundation::PriceInfo& goods) {
    gemText->SetText(price.ToRichString());
    goodsCount->SetText(fmt::format("+{}", goods.Value));
}

void UIConfirmBuyKey::OkClick() {
    Play(okClip);
    EventConfirm();
}

}  // namespace meta
