#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace shell {

// The main screen's buttons for whatever has no tab.
class ButtonsPanel : public ui::UIControl {
public:
    void UIShowSettings();
    void UIShowChat();
    void UIShowTasksControl();
    void UIShowCupDialog();
    void UIShowLeaderBoardDialog();

    ui::UIButton& TasksButton() const { return *buttonTasks; }

private:
    engine::Ref<ui::UIButton> buttonTasks, buttonCups;

    ENGINE_CLASS(ButtonsPanel, (ui::UIControl),
                 (buttonTasks, buttonCups, UIShowSettings, UIShowChat, UIShowTasksControl, UIShowCupDialog,
                  UIShowLeaderBoardDialog))
};

}  // namespace shell
