/*
 * Draws a hero's card with its selection and progress, and fills a fixed row of such places.
 * Effects depend on both the caller's wish and the selection, and the arrows follow the account's
 * updates while the card is enabled.
 */
#include "meta/heroes/UIShowRoomCharacterCard.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Events.h"

using foundation::SetActiveIfNot;

namespace meta {

ENGINE_TYPE(UIShowRoomCharacterCard);
ENGINE_TYPE(CharactersFixedListController);

void UIShowRoomCharacterCard::Init(std::shared_ptr<battle::Hero> value, bool isButton, bool doShowFXs) {
    hero = std::move(value);
    UICharacterCard::Init(*hero, isButton);
    SetActiveForEffect(doShowFXs);
    UpdateArrows();
}

void UIShowRoomCharacterCard::OnEnabled() {
    net::Events::EventAccountUpdated.Add<&UIShowRoomCharacterCard::UpdateArrows>(this);
    // Updates that came while the card was disabled were missed, so catch up now.
    UpdateArrows();
}

void UIShowRoomCharacterCard::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&UIShowRoomCharacterCard::UpdateArrows>(this);
    UICharacterCard::OnDisabled();
}

void UIShowRoomCharacterCard::SetSelected(bool isSelected) {
    // Must be set before SetActiveForEffect(), which reads it; with the old value a deselected
    // card would stay without effects.
    showRoomSelected = isSelected;
    SetActiveIfNot(selectObject.Get(), isSelected);
    for (const auto& object : lookObjects) SetActiveIfNot(object.Get(), !isSelected);
    SetActiveForEffect(!isSelected);
}

void UIShowRoomCharacterCard::SetActiveForEffect(bool active) {
    UICharacterCard::SetActiveForEffect(active && !showRoomSelected);
}

void UIShowRoomCharacterCard::UpdateArrows() {
    // The card can be enabled before Init() has given it a hero.
    if (!hero) return;
    SetActiveIfNot(arrowsObject.Get(), !hero->IsLocked());
    hero->IsLocked() ? progress->Hide() : progress->Show(*hero);
}

void CharactersFixedListController::UpdateData(const battle::Configs& heroes) {
    // With 3 heroes and 5 places, cards 0 to 2 and images 3 and 4 are shown. Surplus heroes are
    // left out.
    const size_t shown = std::min({static_cast<size_t>(heroes.Count()), cards.size(), images.size()});
    for (size_t i = 0; i < cards.size(); i++) {
        cards[i]->GetSceneObject().SetActive(i < shown);
        if (i < shown) cards[i]->Init(heroes[static_cast<int32_t>(i)], false, nullptr);
    }
    for (size_t i = 0; i < images.size(); i++) images[i]->SetActive(i >= shown);
}

}  // namespace meta
