/*
 * Prepares the account's hero offers once at the start, then asks for an offer again whenever no
 * dialog is open. The screens of SpareScreens are independent of this: each method opens one
 * through the active control stack, and a callback fills it with sample values.
 */
#include "Offers.h"

#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "meta/offers/HeroOffers.h"
#include "meta/offers/UIStarterPackFrostFull.h"
#include "meta/store/UIThanksScreen.h"
#include "net/account/Account.h"
#include "net/store/CampaignHeroOffer.h"
#include "ui/dialogs/UIControlStack.h"

using ui::DialogMode;
using ui::UIControlStack;

ENGINE_TYPE(Offers);
ENGINE_TYPE(SpareScreens);

void Offers::OnStart() {
    net::CampaignHeroOffer& offers = *net::Account::Instance->offerManager;
    offers.UpdateData();
    // The hero is built with an empty name and identified by its type alone. It is unlocked
    // between the two updates, so that UpdateState() already takes it into account.
    battle::Hero hero("");
    hero.heroType = joined;
    offers.UnlockHero(hero);
    offers.UpdateState();
}

void Offers::OnUpdate() {
    const UIControlStack& stack = *UIControlStack::GetActive();
    // Without this check a new offer would be requested in each frame, even over an open dialog.
    if (!stack.IsEmpty() || stack.IsInterfaceLocked()) return;
    isInStore ? meta::HeroOffers::ShowInStore() : meta::HeroOffers::ShowOnMap();
}

void SpareScreens::ShowStarterPack() {
    UIControlStack::GetActive()->Show<meta::UIStarterPackFrostFull>(
        DialogMode::FullscreenTransparent, [](auto& window) { window.SetWindow(true, "1.99 €"); });
}

void SpareScreens::ShowRequirements() {
    UIControlStack::GetActive()->Show<meta::UIRequirementsDialog>(DialogMode::Popup,
                                                                  [](auto& dialog) { dialog.Init(120); });
}

void SpareScreens::ShowThanks() {
    UIControlStack::GetActive()->Show<meta::UIThanksScreen>(
        DialogMode::FullscreenTransparent, [](auto& screen) { screen.goodsCountToReturn = 500; });
}
