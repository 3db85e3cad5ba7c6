/*
 * Keeps one button for each offer it has shown, so that updates reuse it. While enabled it listens
 * to the account's offer manager; OnEnabled also applies the present data at once, without waiting
 * for the next update.
 */
#include "meta/offers/UIOfferPanel.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"

namespace meta {

ENGINE_TYPE(UIOfferPanel);

void UIOfferPanel::OnEnabled() {
    account = net::Account::Instance;
    if (!account) return;
    account->offerManager->Updated.Add<&UIOfferPanel::UpdateHandler>(this);
    UpdateHandler(account->offerManager->data);
}

void UIOfferPanel::OnDisabled() {
    // Unsubscribes from the account that OnEnabled stored, even if Instance has changed since.
    if (const auto shown = std::exchange(account, nullptr))
        shown->offerManager->Updated.Remove<&UIOfferPanel::UpdateHandler>(this);
}

void UIOfferPanel::UpdateHandler(const net::CampaignHeroOffer::Data& data) {
    for (const auto* const offers : {&data.starterPackOfferHeroes, &data.campaignOfferHeroes}) {
        for (const auto& offer : *offers) {
            auto& button = buttons[offer];
            // An inactive offer without a button leaves a null entry in the map, which
            // GetTransformButton treats as no button.
            if (!button && !offer->active) continue;
            if (!button) button = &engine::Instantiate(itemPrefab.Get(), &content->GetSceneObject());
            button->UpdateView(offer);
        }
    }
}

engine::Transform& UIOfferPanel::GetTransformButton(const net::CampaignHeroOffer::Offer& offer) const {
    const auto found = buttons.find(offer);
    return found == buttons.end() || !found->second ? GetTransform() : found->second->GetTransform();
}

}  // namespace meta
