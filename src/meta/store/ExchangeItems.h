#pragma once

#include <optional>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "net/store/ExchangeOffers.h"

namespace meta {

// An amount of gold for gems. A tap asks for confirmation, and then exchanges.
class GoldConvertItem : public engine::RectComponent {
public:
    void UpdateData(const net::StoreItemGold& offer);
    void Click();

private:
    engine::Ref<engine::Text> gemText, goldText;
    engine::Ref<engine::Image> goldImage;
    std::optional<net::StoreItemGold> data;

    ENGINE_CLASS(GoldConvertItem, (engine::RectComponent), (gemText, goldText, goldImage, Click))
};

// An amount of experience for gems.
class ExpConvertItem : public engine::RectComponent {
public:
    void UpdateData(const net::StoreItemExp& offer);
    void Click();

private:
    engine::Ref<engine::Text> gemText, valueText;
    engine::Ref<engine::Image> goldImage;
    std::optional<net::StoreItemExp> data;

    ENGINE_CLASS(ExpConvertItem, (engine::RectComponent), (gemText, valueText, goldImage, Click))
};

// Shows each offer on its card, and hides unused cards. Skips index 0, the place of the free item.
template <class Card, class Offer>
void ShowExchanges(const std::vector<engine::Ref<Card>>& cards, const std::vector<Offer>& offers) {
    for (size_t i = 1; i < cards.size(); i++) {
        cards[i]->GetSceneObject().SetActive(i < offers.size());
        if (i < offers.size()) cards[i]->UpdateData(offers[i]);
    }
}

}  // namespace meta
