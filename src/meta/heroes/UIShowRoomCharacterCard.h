#pragma once

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "meta/barrack/HeroProgress.h"

namespace meta {

// A card at the feet of the show room's hero. That of the hero himself is only an empty place.
class UIShowRoomCharacterCard : public battle_ui::UICharacterCard {
public:
    void Init(std::shared_ptr<battle::Hero> value, bool isButton, bool doShowFXs);
    void SelectInShowRoom() { SetSelected(true); }
    void DeselectInShowRoom() { SetSelected(false); }
    void SetActiveForEffect(bool active) override;

    // The card was touched.
    engine::Event<> Clicked;
    void UIClick() { Clicked(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SetSelected(bool isSelected);
    void UpdateArrows();

    engine::Ref<engine::SceneObject> selectObject, arrowsObject;
    // What a selected card doesn't show.
    std::vector<engine::Ref<engine::SceneObject>> lookObjects;
    engine::Ref<HeroProgress> progress;
    std::shared_ptr<battle::Hero> hero;
    bool showRoomSelected = false;

    ENGINE_CLASS(UIShowRoomCharacterCard, (battle_ui::UICharacterCard),
                 (selectObject, arrowsObject, lookObjects, progress, UIClick))
};

// A row of cards with as many places, of which some stay empty.
class CharactersFixedListController : public engine::RectComponent {
public:
    void UpdateData(const battle::Configs& heroes);

private:
    std::vector<engine::Ref<battle_ui::UICharacterCard>> cards;
    std::vector<engine::Ref<engine::SceneObject>> images;  // in the empty places

    ENGINE_CLASS(CharactersFixedListController, (engine::RectComponent), (cards, images))
};

}  // namespace meta
