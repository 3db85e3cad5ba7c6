#pragma once

#include "battle_ui/arrangement/CharacterExpoModel.h"
#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Shows how many heroes are on the field, and how many may be.
class UICharactersIndicatorControl : public ui::UIControl {
public:
    void Init(CharacterExpoModel& newModel, int32_t limit);

    void OnDestroyed() override;

private:
    void UpdateText();
    void LeaveModel();

    CharacterExpoModel* model = nullptr;
    int32_t heroesLimit = 0;
    engine::Ref<engine::Text> countText;

    ENGINE_CLASS(UICharactersIndicatorControl, (ui::UIControl), (countText))
};

}  // namespace battle_ui
