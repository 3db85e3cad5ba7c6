/*
 * Chooses what the panel below a hero offers. UpdateState picks one of two layouts, a button or a
 * progress bar, and each layout sets all the objects that the other may have changed, so calls can
 * follow in any order. The two tweens swap the main panel with the one for a new skin.
 */
#include "meta/heroes/ShowRoomBottomPanel.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"

namespace meta {

ENGINE_TYPE(ShowRoomBottomPanel);

void ShowRoomBottomPanel::UpdateState(const battle::Hero& hero) {
    const net::HeroManager& heroes = *net::Account::Instance->heroManager;
    // Levels count from 0 and may be negative, so -1 and 0 both appear as 1, and 4 appears as 5.
    heroLevel->SetText(std::to_string(std::max(hero.level, 0) + 1));
    // The order of the tests decides: maximum level, then locked, then enough cards, and otherwise
    // the progress towards the next level.
    if (net::HeroExtension::IsMaxLevel(hero)) return ShowProgress(hero, true);
    if (hero.level < 0 || hero.IsLocked()) return ShowButton(foundation::Terms::Say("BUTTON/UNLOCK"), true);
    if (heroes.HeroHasExpForUpgrade(hero))
        return ShowButton(heroes.GetHeroUpgradePrice(hero.level).ToRichString(), false);
    ShowProgress(hero, false);
}

void ShowRoomBottomPanel::ShowButton(const std::string& text, bool isGray) {
    button->SetActive(true);
    buyCardsButton->SetActive(!isGray);
    progress->SetActive(false);
    priceText->SetText(text);
    buttonBack->SetMaterial((isGray ? gray : normal).Get());
}

void ShowRoomBottomPanel::ShowProgress(const battle::Hero& hero, bool isMax) {
    button->SetActive(false);
    buyCardsButton->SetActive(!isMax);
    progress->SetActive(true);
    buttonBack->SetMaterial(normal.Get());
    if (!isMax)
        return expProgress->Init(hero.exp,
                                 net::Account::Instance->heroManager->GetHeroNextLevelExp(hero.level));
    // One of one fills the bar, and the text for the maximum then stands in for the numbers.
    expProgress->Init(1, 1);
    expProgress->SetText(foundation::Terms::Say("MAX_CARD"));
}

void ShowRoomBottomPanel::SetActiveMode(bool isActive) {
    cgMain->SetInteractable(isActive);
    cgMain->SetBlocksRaycasts(isActive);
    // Activating the panel again doesn't bring the progress back; that takes another UpdateState.
    if (!isActive) progress->SetActive(false);
}

void ShowRoomBottomPanel::ShowNewSkin() {
    tweenNewSkin->TryToggle(true, true);
    tweenMain->TryToggle(false, true);
}

void ShowRoomBottomPanel::HideNewSkin() {
    tweenMain->TryToggle(true, true);
    tweenNewSkin->TryToggle(false, true);
}

}  // namespace meta
