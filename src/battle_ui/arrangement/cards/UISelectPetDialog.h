#pragma once

#include "battle_ui/arrangement/CharacterExpoModel.h"
#include "engine/canvas/Image.h"
#include "engine/graphics/SpriteAtlas.h"
#include "ui/controls/UICardBase.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// A pet in UISelectPetDialog.
class UIPetSelectCard : public ui::UICardBase {
public:
    void Init(const Card& shown, CharacterExpoModel& newModel);
    void UiClick();

    void OnDestroyed() override { LeaveModel(); }

private:
    void Mark(Card selectedPet);
    void LeaveModel();

    CharacterExpoModel* model = nullptr;
    Card pet;
    engine::Ref<engine::SceneObject> selectedObject, selectObject;
    // The icon of the class, which all pets share, and the portrait of this pet.
    engine::Ref<engine::Image> petIcon, portrait;
    engine::Ref<engine::SpriteAtlas> iconsAtlas;

    ENGINE_CLASS(UIPetSelectCard, (ui::UICardBase),
                 (selectedObject, selectObject, petIcon, portrait, iconsAtlas, UiClick))
};

// Lets the player select one of their pets.
class UISelectPetDialog : public ui::UIControl {
public:
    void Init(CharacterExpoModel& model);

private:
    engine::Ref<engine::RectTransform> container;
    engine::Ref<UIPetSelectCard> cardTemplate;

    ENGINE_CLASS(UISelectPetDialog, (ui::UIControl), (container, cardTemplate))
};

}  // namespace battle_ui
