/*
 * Chooses between three looks of a hero's progress: a bar that is still filling, an arrow once the
 * hero has enough experience, and a full bar with a label at the top level. Show() makes the
 * choice from the account's hero data, and the other methods set one look directly.
 */
#include "meta/barrack/HeroProgress.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"

using foundation::SetActiveIfNot;

namespace meta {

ENGINE_TYPE(HeroProgress);

bool HeroProgress::IsAvailableUpgrade(const battle::Hero& hero) {
    const net::Account& account = *net::Account::Instance;
    // The level is tested first, so that a hero at level -1 never reaches the price lookup.
    return hero.level >= 0 && net::HeroExtension::HasUpgrade(hero) &&
           account.CheckPrice(account.heroManager->GetHeroUpgradePrice(hero.level));
}

void HeroProgress::Show(const battle::Hero& hero) {
    if (net::HeroExtension::IsMaxLevel(hero)) return SetMaxState();
    const net::HeroManager& heroes = *net::Account::Instance->heroManager;
    // Money plays no part here: it only decides the arrow's color below.
    SetFullEffectState(hero.level >= 0 && heroes.HeroHasExpForUpgrade(hero), false);
    const bool isAffordable = IsAvailableUpgrade(hero);
    SetActiveIfNot(fxButtonUpgrade.Get(), isAffordable);
    SetActiveIfNot(greenBackUpgradeGO.Get(), isAffordable);
    SetActiveIfNot(blueBackUpgradeGO.Get(), !isAffordable);
    progressBar->Init(hero.exp, heroes.GetHeroNextLevelExp(hero.level));
    progressRootGO->SetActive(true);
}

void HeroProgress::SetFullEffectState(bool isFull, bool isMaxLevel) {
    progressBar->GetSceneObject().SetActive(!isFull);
    progressIcon->GetSceneObject().SetActive(!isFull);
    SetActiveIfNot(upgradeGO.Get(), isFull && !isMaxLevel);
}

void HeroProgress::SetMaxState() {
    // "Not full" keeps the bar visible although the hero is done, and the second flag keeps the
    // arrow hidden.
    SetFullEffectState(false, true);
    progressBar->Init(1, 1);
    progressBar->SetText(foundation::Terms::Say("MAX_CARD"));
    progressRootGO->SetActive(true);
}

void HeroProgress::Hide() {
    SetActiveIfNot(upgradeGO.Get(), false);
    progressRootGO->SetActive(false);
}

}  // namespace meta
