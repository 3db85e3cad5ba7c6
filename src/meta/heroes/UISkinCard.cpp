/*
 * Shows a hero in one skin and puts that skin on when clicked. The click changes the shared hero
 * and raises an event, by which each enabled card sets its own marks again.
 */
#include "meta/heroes/UISkinCard.h"

#include "engine/types/DefineType.h"
#include "meta/heroes/HeroUpgrader.h"
#include "ui/figures/CharacterSprites.h"

namespace meta {

ENGINE_TYPE(UISkinCard);

void UISkinCard::OnEnabled() { HeroUpgrader::SkinChanged.Add<&UISkinCard::UpdateMarks>(this); }
void UISkinCard::OnDisabled() { HeroUpgrader::SkinChanged.Remove<&UISkinCard::UpdateMarks>(this); }

void UISkinCard::UpdateData(std::shared_ptr<battle::Hero> value, std::string name) {
    hero = std::move(value);
    skin = std::move(name);
    heroIcon->SetSprite(ui::CharacterSprites::GetHeroSprite(*iconsAtlas, hero->HeroClass(), skin));
    UpdateMarks(*hero);
}

void UISkinCard::UpdateMarks(battle::Hero&) {
    if (!hero) return;
    // The hero passed by the event isn't needed: comparing the card's own hero also clears the
    // mark on the skin just taken off.
    const bool isWorn = hero->skin == skin;
    selectedObject->SetActive(isWorn);
    selectObject->SetActive(!isWorn);
}

void UISkinCard::UIClick() {
    hero->skin = skin;
    HeroUpgrader::RiseEventSkinChanged(*hero);
}

}  // namespace meta
