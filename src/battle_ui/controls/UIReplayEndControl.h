#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Asks at the end of a replay whether to see it again. Whoever opened it acts and closes it.
class UISurvivalReplayEndControl : public ui::UIControl {
public:
    engine::Event<UISurvivalReplayEndControl&> GoHomeClick, RewatchClick;

    void UIGoHome() { GoHomeClick(*this); }
    void UIRewatchClick() { RewatchClick(*this); }

    ENGINE_CLASS(UISurvivalReplayEndControl, (ui::UIControl), (UIGoHome, UIRewatchClick))
};

// The same with the name of the battle.
class UIReplayEndControl : public ui::UIControl {
public:
    engine::Event<UIReplayEndControl&> GoHomeClick, RewatchClick;

    void Init(const std::string& gameTitle) { levelLabel->SetText(gameTitle); }
    // Nothing but the buttons.
    void SetFakeGameMode();
    void UIGoHome() { GoHomeClick(*this); }
    void UIRewatchClick() { RewatchClick(*this); }

private:
    engine::Ref<engine::Text> levelLabel;
    engine::Ref<engine::SceneObject> titleGO, messageGO;

    ENGINE_CLASS(UIReplayEndControl, (ui::UIControl),
                 (levelLabel, titleGO, messageGO, UIGoHome, UIRewatchClick))
};

// For duels and fights against the clan's boss, with a template of its own.
class UIDuelsReplayEndControl : public UIReplayEndControl {
    ENGINE_CLASS(UIDuelsReplayEndControl, (UIReplayEndControl))
};

}  // namespace battle_ui
