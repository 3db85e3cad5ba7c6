#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Asks at the end of a replay whether to watch it again. The caller handles the clicks and closes the dialog.
class UISurvivalReplayEndControl : public ui::UIControl {
public:
    engine::Event<UISurvivalReplayEndControl&> GoHomeClick, RewatchClick;

    void UIGoHome() { GoHomeClick(*this); }
    void UIRewatchClick() { RewatchClick(*this); }

    ENGINE_CLASS(UISurvivalReplayEndControl, (ui::UIControl), (UIGoHome, UIRewatchClick))
};

// UISurvivalReplayEndControl with the name of the battle.
class UIReplayEndControl : public ui::UIControl {
public:
    engine::Event<UIReplayEndControl&> GoHomeClick, RewatchClick;

    void Init(const std::string& gameTitle) { levelLabel->SetText(gameTitle); }
    // Hides everything but the buttons.
    void SetFakeGameMode();
    void UIGoHome() { GoHomeClick(*this); }
    void UIRewatchClick() { RewatchClick(*this); }

private:
    engine::Ref<engine::Text> levelLabel;
    engine::Ref<engine::SceneObject> titleGO, messageGO;

    ENGINE_CLASS(UIReplayEndControl, (ui::UIControl),
                 (levelLabel, titleGO, messageGO, UIGoHome, UIRewatchClick))
};

// For duels and battles against a clan boss, with a template of its own.
class UIDuelsReplayEndControl : public UIReplayEndControl {
    ENGINE_CLASS(UIDuelsReplayEndControl, (UIReplayEndControl))
};

}  // namespace battle_ui
