#pragma once

#include <string_view>

#include "battle/characters/EntityConfig.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/UnitItemSprites.h"
#include "ui/controls/UIButton.h"

namespace battle_ui {

// Shows a hero's spell: its icon, its power, and a frame that depends on its quality.
class UIAbilityView : public engine::RectComponent {
public:
    void UpdateData(const battle::EntityConfig& config) { UpdateData(config.GetName(), config.AbilityPower); }
    void UpdateData(std::string_view heroName, int32_t abilityPower);
    void OnClicked() { Clicked(); }
    void SetInteractable(bool active) { uiButton->SetInteractable(active); }
    // The rectangle to which a hint about the spell points.
    engine::RectTransform& hintTarget() const { return *_hintTarget; }

    engine::Event<> Clicked;

private:
    engine::Ref<engine::Image> icon, border, cornerStuff;
    engine::Ref<engine::Text> value;
    engine::Ref<foundation::UnitItemSprites> unitItemSprites;
    bool coloredText = false;
    engine::Ref<engine::SceneObject> epicObject, legendObject, masterObject;
    engine::Ref<engine::RectTransform> _hintTarget;
    engine::Ref<ui::UIButton> uiButton;

    ENGINE_CLASS(UIAbilityView, (engine::RectComponent),
                 (icon, border, cornerStuff, value, unitItemSprites, coloredText, epicObject, legendObject,
                  masterObject, _hintTarget, uiButton, OnClicked))
};

}  // namespace battle_ui
