/*
 * Handles the dialogs that ask for a decision before a purchase. The two confirmation dialogs show
 * a price and raise EventConfirm on OK. PurchaseSheet instead holds a callback and answers it at
 * most once: Decide() and OnHide() both take it out of the member before calling it.
 */
#include "meta/store/PurchaseDialogs.h"

#include <utility>

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/store/StoreManager.h"

using foundation::PriceInfo;

namespace meta {

ENGINE_TYPE(UIConfirmGemPurchase);
ENGINE_TYPE(UIConfirmWithIconDialog);
ENGINE_TYPE(PurchaseSheet);

void UIConfirmGemPurchase::Init(int32_t gems) {
    gemText->SetText(PriceInfo::ToRichString(PriceInfo::CurrencyType::Gems, gems));
}

void UIConfirmGemPurchase::OkClick() {
    Hide();
    EventConfirm();
}

void UIConfirmWithIconDialog::Init(const PriceInfo& price, const PriceInfo& goods, engine::Sprite* picture) {
    gemText->SetText(price.ToRichString());
    goodsCount->SetText(goods.ToRichString());
    icon->SetSprite(picture);
}

void UIConfirmWithIconDialog::OkClick() {
    Play(okClip);
    EventConfirm();
    Hide();
}

void PurchaseSheet::Init(const net::Product& product, bool isDeveloper,
                         net::IStoreScreens::Decision newDecided) {
    // Needs an account whose store knows the product, because the title is read from the item
    // right away.
    item = net::Account::Instance->storeManager->FindItem(product.id);
    ShowTitle();
    // Update the title again later: after a change of language, the phone's store may deliver it late.
    item->EventUpdated.Add<&PurchaseSheet::ShowTitle>(this);
    priceText->SetText(product.localizedPriceString);
    reasons->SetActive(isDeveloper);
    decided = std::move(newDecided);
}

void PurchaseSheet::ChooseReason() {
    // Steps from no reason to value 0, then upwards, and back to none after Unknown. This relies
    // on Unknown being the last value and on the values having no gaps.
    const int next = chosen ? static_cast<int>(*chosen) + 1 : 0;
    const bool isReason = next <= static_cast<int>(net::PurchaseFailureReason::Unknown);
    chosen = isReason ? std::optional(static_cast<net::PurchaseFailureReason>(next)) : std::nullopt;
    reasonText->SetText(chosen ? std::string(base::EnumName(*chosen)) : "");
}

void PurchaseSheet::Decide(std::optional<net::PurchaseFailureReason> refusal) {
    // Empty the member before Hide(), or OnHide() would report a cancellation as well.
    const auto told = std::exchange(decided, {});
    Hide();
    // Cancel() passes a refusal, which wins over the chosen reason. Pay() passes none, so the
    // chosen reason is told, or an empty value for success.
    if (told) told(refusal ? refusal : chosen);
}

void PurchaseSheet::OnHide(bool animated) {
    UIControl::OnHide(animated);
    if (decided) std::exchange(decided, {})(net::PurchaseFailureReason::UserCancelled);
}

}  // namespace meta
