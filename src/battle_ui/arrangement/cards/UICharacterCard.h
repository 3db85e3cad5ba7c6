/*
 * Declares the view of one hero card, which a list can fill, lift, fade and make deaf to touches.
 * Init() has to come first, since the effects read the card that it stores. Lifting moves the
 * inner container and not the card's own rectangle, so whoever places the card can do so
 * independently of its selection.
 */
#pragma once

#include <vector>

#include "battle_ui/arrangement/CharacterExpoModel.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UICardBase.h"

namespace battle {
struct Hero;
}

namespace battle_ui {

// A hero's card: the portrait, level and power, in a frame that shows the quality of the spell.
class UICharacterCard : public ui::UICardBase {
public:
    virtual void Init(const Card& shown, bool isButton, CharacterExpoModel* model);
    // Shows a hero outside a battle. Heroes that the player doesn't have are grey.
    void Init(const battle::Hero& hero, bool isButton);

    // Refers to the view's own field, so the next Init() changes what a kept reference shows. Copy
    // the card to keep it.
    const Card& GetCard() const { return card; }
    bool IsLocked() const { return locked; }
    // A selected card is shown higher than the others.
    void Select() { Lift(selectedHeight); }
    void Deselect() { Lift(0); }
    void SetAlpha(float value) { canvasGroup->SetAlpha(value); }
    void SetCatchesTouches(bool value) { canvasGroup->SetBlocksRaycasts(value); }

    // Switches the glow that fits the spell power. A locked card keeps it off even if "active" is
    // true.
    virtual void SetActiveForEffect(bool active);

    void OnDisabled() override { liftTween.Kill(); }

protected:
    // Not owned. The overload of Init() for a battle::Hero doesn't set it, so it may be null.
    CharacterExpoModel* model = nullptr;

private:
    static constexpr float selectedHeight = 30;

    void Show(engine::Sprite* portrait, bool isLocked, bool isButton);
    void SetGray(bool value);
    void Lift(float height);

    Card card;
    // Kept apart from the card's own IsLocked, because a hero with a negative level counts as
    // locked here as well.
    bool locked = false;
    engine::Tween liftTween;

    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<engine::RectTransform> container;
    engine::Ref<engine::Image> image, border, cornerStuff;
    engine::Ref<engine::SpriteAtlas> iconsAtlas;
    std::vector<engine::Ref<engine::Sprite>> cardBordersSprites, cardCornerStuffSprites;
    engine::Ref<engine::Text> levelText, powerText;
    engine::Ref<engine::SceneObject> levelImage, legendObject, epicObject, masterObject, disableObject;
    engine::Ref<engine::Material> grayscaleMaterial;
    engine::Ref<ui::UIButton> uiButton;

    ENGINE_CLASS(UICharacterCard, (ui::UICardBase),
                 (canvasGroup, container, image, border, cornerStuff, iconsAtlas, cardBordersSprites,
                  cardCornerStuffSprites, levelText, powerText, levelImage, legendObject, epicObject,
                  masterObject, disableObject, grayscaleMaterial, uiButton))
};

}  // namespace battle_ui
