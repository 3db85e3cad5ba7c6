/*
 * Offers the hero of the first locked hero tower on a button and opens that hero's card on a
 * click. The tower is looked up anew each time and never stored, because it changes as heroes are
 * unlocked.
 */
#include "meta/map/HeroButton.h"

#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "meta/map/MapExpander.h"
#include "net/account/Account.h"
#include "net/tutorial/TutorialManager.h"
#include "widgets/INavigation.h"

namespace meta {

ENGINE_TYPE(HeroButton);

namespace {

net::Campaign::Tower* FindTower() { return net::Account::Instance->campaign->GetFirstLockedHeroTower(); }

}  // namespace

void HeroButton::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const net::Campaign::Tower* const tower = FindTower();
    if (!tower || net::TutorialManager::IsTutorialActive()) {
        figure->Remove();
        return SetActive(false);
    }
    figure->Show(tower->LockedHero->heroType);
    figure->SetGlowing(tower->IsOpen());
}

void HeroButton::Click() {
    const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
    // The account is tested before FindTower, which dereferences it.
    if (!navigation || !net::Account::Instance || !FindTower()) return;
    const bool isElsewhere = navigation->IsInBarrack() || navigation->IsInSurvivalMode();
    const bool isOnMap = navigation->IsMainWindowActive() && navigation->IsInCampaign();
    // The card opens over the barrack, the survival mode or the campaign map; elsewhere the click
    // is ignored.
    if (!isElsewhere && !isOnMap) return;
    auto* const card = UIUpgradeControl::Open(FindTower()->LockedHero);
    // Scroll to the hero's tower when the player closes the card.
    if (card && isOnMap)
        card->ActionStartHide.Set(card, [] {
            // Looked up again at closing time, since the hero may have been unlocked meanwhile and
            // the result may be null or another tower.
            if (FindTower()) MapExpander::Instance->MoveToTower(*FindTower(), true);
        });
}

}  // namespace meta
