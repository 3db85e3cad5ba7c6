#pragma once

#include <map>

#include "meta/offers/OfferUpgradeHeroButton.h"
#include "net/account/Account.h"

namespace meta {

// The buttons of all current offers, beside the campaign's map.
class UIOfferPanel : public engine::RectComponent {
public:
    // The button of an offer, or the panel if there is none. The offer's window grows out of it.
    engine::Transform& GetTransformButton(const net::CampaignHeroOffer::Offer& offer) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateHandler(const net::CampaignHeroOffer::Data& data);

    engine::Ref<OfferUpgradeHeroButton> itemPrefab;
    engine::Ref<engine::RectTransform> content;
    std::map<net::CampaignHeroOffer::Offer, engine::Ref<OfferUpgradeHeroButton>> buttons;
    // The account whose offers are shown.
    std::shared_ptr<net::Account> account;

    ENGINE_CLASS(UIOfferPanel, (engine::RectComponent), (itemPrefab, content))
};

}  // namespace meta
