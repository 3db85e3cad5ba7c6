#pragma once

#include "meta/map/HeroOnButton.h"
#include "net/store/CampaignHeroOffer.h"
#include "ui/controls/NotificationCircleMarkBase.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"

namespace meta {

// Colors the last seconds of a countdown red.
void ColorCountdown(ui::UITimer& timer, int64_t left);

// The button that reopens an offer, with a countdown to its end.
class OfferUpgradeHeroButton : public ui::UIControl {
public:
    void UpdateView(net::CampaignHeroOffer::Offer offer);
    void Click();

    void OnCreated() override;

private:
    void HandleSeconds(int64_t left) { ColorCountdown(*simpleTimer, left); }
    void HandleTimeOut();

    engine::Ref<HeroOnButton> figure;
    engine::Ref<ui::UITimer> simpleTimer;
    engine::Ref<ui::NotificationCircleMarkBase> notificator;
    net::CampaignHeroOffer::Offer item;

    ENGINE_CLASS(OfferUpgradeHeroButton, (ui::UIControl), (figure, simpleTimer, notificator, Click))
};

}  // namespace meta
