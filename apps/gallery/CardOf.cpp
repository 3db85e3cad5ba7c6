/*
 * Fills the card on its object either with the account's hero of the chosen type or, for a coming
 * hero, from the type alone.
 */
#include "CardOf.h"

#include "engine/types/DefineType.h"
#include "meta/barrack/UIInventoryItem.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

ENGINE_TYPE(CardOf);

void CardOf::OnStart() {
    auto& card = *GetSceneObject().FindComponent<meta::UIInventoryItem>();
    if (isComing)
        card.UpdateDataComingSoon(hero);
    else
        card.UpdateData(net::Account::Instance->heroManager->GetHeroByType(hero));
}
