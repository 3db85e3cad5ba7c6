/*
 * Switches the panel between three states: cards still being collected, enough cards with a price
 * button, and the maximum level. UpdateState picks the state from the hero and the account's
 * HeroManager, and ShowPrice fills in the button. ShowDemo and HideDemo work apart from this,
 * swapping the panel with the required level by two tweens.
 */
#include "meta/heroes/UpgradeBottomPanel.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"

namespace meta {

ENGINE_TYPE(UpgradeBottomPanel);

void UpgradeBottomPanel::UpdateState(const battle::Hero& hero) {
    const net::HeroManager& heroes = *net::Account::Instance->heroManager;
    const bool isMax = net::HeroExtension::IsMaxLevel(hero);
    const bool isComplete = !isMax && heroes.HeroHasExpForUpgrade(hero);
    // Runs in each state because it also updates the new skin mark. At the maximum level the bar's
    // values are replaced further down.
    InitProgress(hero);
    buttonGO->GetSceneObject().SetActive(isComplete);
    buyCardsButtonGO->SetActive(!isMax);
    progressGO->SetActive(!isComplete);
    if (isComplete) return ShowPrice(hero.level);
    if (!isMax) return expProgress->SetValue(hero.exp, true);
    // One of one makes a full bar, and the text stands in for a count of cards.
    expProgress->Init(1, 1);
    expProgress->SetText(foundation::Terms::Say("MAX_CARD"));
}

void UpgradeBottomPanel::InitProgress(const battle::Hero& hero) {
    expProgress->Init(hero.exp, net::Account::Instance->heroManager->GetHeroNextLevelExp(hero.level));
    newSkinNode->SetActive(hero.HasMoreSkins());
}

void UpgradeBottomPanel::ShowPrice(int32_t level) {
    const net::HeroManager& heroes = *net::Account::Instance->heroManager;
    // Either the plain price or the group with the old price is active, so a discount that ends is
    // cleared by the next call.
    priceText->GetSceneObject().SetActive(!heroes.HasDiscount);
    oldPriceGroup->SetActive(heroes.HasDiscount);
    const std::string price = heroes.GetHeroUpgradePrice(level).ToRichString();
    (heroes.HasDiscount ? actualPriceText : priceText)->SetText(price);
    if (heroes.HasDiscount)
        oldPriceText->SetText(heroes.GetHeroUpgradePriceUndiscounted(level).ToRichString());
}

void UpgradeBottomPanel::ShowDemo(int32_t level) {
    // Levels count from 0 but are shown from 1, so level 4 reads as 5.
    requiredText->SetText(
        foundation::Terms::Say("HERO_UPGRADE/REQUIRED_LEVEL", "{level}", std::to_string(level + 1)));
    tweenDemo->TryToggle(true, true);
    tweenUpgradePanel->TryToggle(false, true);
}

void UpgradeBottomPanel::HideDemo(bool animated) {
    // An animated call skips a tween that is already where it should be, so nothing moves if no
    // demo was shown. Without animation both are set regardless.
    if (!animated || !tweenUpgradePanel->IsActiveAndNotHidding()) tweenUpgradePanel->Show(animated);
    if (!animated || tweenDemo->IsActiveAndNotHidding()) tweenDemo->Hide(animated);
}

}  // namespace meta
