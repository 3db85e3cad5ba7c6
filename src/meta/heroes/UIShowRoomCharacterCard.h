#pragma once

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "meta/barrack/HeroProgress.h"

namespace meta {

// The card of a hero in the show room. Only an empty place is shown for the selected hero.
class UIShowRoomCharacterCard : public battle_ui::UICharacterCard {
public:
    void Init(std::shared_ptr<battle::Hero> value, bool isButton, bool doShowFXs);
    void SelectInShowRoom() { SetSelected(true); }
    void DeselectInShowRoom() { SetSelected(false); }
    void SetActiveForEffect(bool active) override;

    engine::Event<> Clicked;
    void UIClick() { Clicked(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SetSelected(bool isSelected);
    void UpdateArrows();

    engine::Ref<engine::SceneObject> selectObject, arrowsObject;
    // Hidden while the card is selected.
    std::vector<engine::Ref<engine::SceneObject>> lookObjects;
    engine::Ref<HeroProgress> progress;
    std::shared_ptr<battle::Hero> hero;
    bool showRoomSelected = false;

    ENGINE_CLASS(UIShowRoomCharacterCard, (battle_ui::UICharacterCard),
                 (selectObject, arrowsObject, lookObjects, progress, UIClick))
};

// A row of cards with a fixed number of places, of which some may stay empty.
class CharactersFixedListController : public engine::RectComponent {
public:
    void UpdateData(const battle::Configs& heroes);

private:
    std::vector<engine::Ref<battle_ui::UICharacterCard>> cards;
    std::vector<engine::Ref<engine::SceneObject>> images;  // shown in places without a card

    ENGINE_CLASS(CharactersFixedListController, (engine::RectComponent), (cards, images))
};

}  // namespace meta
