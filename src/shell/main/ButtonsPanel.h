#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace shell {

// The main screen's buttons for everything without a tab: settings, chat, tasks, cups and leaderboards.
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
