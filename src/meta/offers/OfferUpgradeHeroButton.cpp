/*
 * Ties a button to one offer. UpdateView keeps the offer and starts the countdown, whose ticks
 * recolor the timer and whose end is passed to the offer manager. Clicks reach the manager only
 * while the hero is shown.
 */
#include "meta/offers/OfferUpgradeHeroButton.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"

namespace meta {

ENGINE_TYPE(OfferUpgradeHeroButton);

// At 6 seconds left the timer is white; from 5 down to 0 it is red.
void ColorCountdown(ui::UITimer& timer, int64_t left) {
    constexpr int64_t alert = 5;
    constexpr engine::Color red(1, 0, 0, 1);
    timer.SetColor(left <= alert ? red : engine::white);
}

void OfferUpgradeHeroButton::OnCreated() {
    simpleTimer->Updated.Add<&OfferUpgradeHeroButton::HandleSeconds>(this);
    simpleTimer->Completed.Add<&OfferUpgradeHeroButton::HandleTimeOut>(this);
}

void OfferUpgradeHeroButton::UpdateView(net::CampaignHeroOffer::Offer offer) {
    item = std::move(offer);
    SetActive(item && item->active);
    // An inactive offer stays in item, but without a shown figure Click ignores it.
    if (!item || !item->active) return figure->Remove();
    notificator->Set(1);
    figure->Show(item->id);
    figure->SetGlowing(true);
    simpleTimer->SetTargetTime(item->timer);
}

// Ignores a call without an offer: the timer of a new button completes once before it has one.
void OfferUpgradeHeroButton::HandleTimeOut() {
    if (item) net::Account::Instance->offerManager->TimeOutOffer(*item);
}

void OfferUpgradeHeroButton::Click() {
    if (figure->IsShown()) net::Account::Instance->offerManager->ClickedButton(*item);
}

}  // namespace meta
