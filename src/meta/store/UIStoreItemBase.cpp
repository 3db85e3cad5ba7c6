/*
 * Ties a card of the shop to its item. Initialize exchanges the item, and enabling or disabling
 * the card starts or ends the subscriptions to it. Changes of the item lead through Draw to the
 * virtual OnUpdateData, which derived classes extend after calling the base.
 */
#include "meta/store/UIStoreItemBase.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"

using net::StoreItemState;

namespace meta {

ENGINE_TYPE(UIStoreItemBase);
ENGINE_TYPE(UIStoreItemGems);

void UIStoreItemBase::Initialize(std::shared_ptr<net::StoreItem> item) {
    // Must come before data is replaced, because Unbind removes the handlers from the item that
    // data still points to.
    Unbind();
    data = std::move(item);
    if (!data) return;
    Bind();
    Draw();
}

void UIStoreItemBase::Bind() {
    // Initialize and OnEnabled may both run for the same item. The flag keeps the handlers from
    // being added twice.
    if (std::exchange(isBinded, true)) return;
    data->EventUpdated.Add<&UIStoreItemBase::Draw>(this);
    if (soundPlayer) data->EventPurchaseComplete.Add<&UIStoreItemBase::CelebratePayment>(this);
}

void UIStoreItemBase::Unbind() {
    if (!std::exchange(isBinded, false)) return;
    data->EventUpdated.Remove<&UIStoreItemBase::Draw>(this);
    if (soundPlayer) data->EventPurchaseComplete.Remove<&UIStoreItemBase::CelebratePayment>(this);
}

void UIStoreItemBase::OnEnabled() {
    // A card may be enabled before it has an item. If it has one, it is drawn again, since changes
    // were not followed while it was disabled.
    if (!data) return;
    Bind();
    Draw();
}

void UIStoreItemBase::OnUpdateData() {
    if (disableObject) disableObject->SetActive(data->State == StoreItemState::Purchasing);
    if (buyButton) buyButton->SetInteractable(data->IsForSale());
    if (buyImage) buyImage->SetMaterial(data->IsForSale() ? nullptr : grayMaterial.Get());
    DataUpdated(*data);
}

void UIStoreItemGems::OnUpdateData() {
    UIStoreItemBase::OnUpdateData();
    // Null for an item of another type. The price is then hidden, as during initialising, and the
    // other texts stay untouched.
    const auto* const pack = dynamic_cast<const net::GemsStoreItem*>(Data().get());
    const bool isReady = pack && pack->State != StoreItemState::Initialising;
    priceTextPro->GetSceneObject().SetActive(isReady);
    if (!isReady) return;
    priceTextPro->SetText(pack->LocalizedPriceString());
    bonusObject->SetActive(pack->Bonus);
    const auto bonus = engine::Engine::Get().localization.Translate("SHOP/BONUS");
    bonusText->SetText(fmt::format("{}<sprite name=\"Gems\">{}", bonus.value_or(""), pack->Gems));
    countText->SetText(fmt::format("<sprite name=\"Gems\">{}", pack->Gems));
}

}  // namespace meta
