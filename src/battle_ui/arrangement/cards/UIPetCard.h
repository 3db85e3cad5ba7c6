#pragma once

#include "battle_ui/arrangement/cards/UICharacterCard.h"

namespace battle_ui {

// The card of the selected pet. Its button opens UISelectPetDialog, where the player can select another pet.
class UIPetCard : public UICharacterCard {
public:
    void Init(const Card& shown, bool isButton, CharacterExpoModel* newModel) override;
    void ShowDialog();
    // Whether the element belongs to the button.
    bool IsButton(const engine::SceneObject& element) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { LeaveModel(); }

private:
    void OnSelectPet(Card pet) { UICharacterCard::Init(pet, true, model); }
    void LeaveModel();

    engine::Ref<engine::RectTransform> buttonRect;

    ENGINE_CLASS(UIPetCard, (UICharacterCard), (buttonRect))
};

}  // namespace battle_ui
