#include "Offers.h"

#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "meta/offers/HeroOffers.h"
#include "net/account/Account.h"
#include "net/store/CampaignHeroOffer.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(Offers);

void Offers::OnStart() {
    net::CampaignHeroOffer& offers = *net::Account::Instance->offerManager;
    offers.UpdateData();
    battle::Hero hero("");
    hero.heroType = joined;
    offers.UnlockHero(hero);
    offers.UpdateState();
}

void Offers::OnUpdate() {
    const ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    if (!stack.IsEmpty() || stack.IsInterfaceLocked()) return;
    isInStore ? meta::HeroOffers::ShowInStore() : meta::HeroOffers::ShowOnMap();
}
