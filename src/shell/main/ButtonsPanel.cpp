#include "shell/main/ButtonsPanel.h"

#include "engine/types/DefineType.h"
#include "meta/daily/TasksAndRewardsDialog.h"
#include "shell/main/MainController.h"
#include "shell/settings/UISettingsControl.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/NotBuiltYet.h"

using ui::DialogMode;
using ui::UIControlStack;
using widgets::NotBuiltYet;

namespace shell {

ENGINE_TYPE(ButtonsPanel);

void ButtonsPanel::UIShowSettings() {
    UIControlStack::GetActive()->Create<UISettingsControl>(DialogMode::Fullscreen);
}

void ButtonsPanel::UIShowChat() { MainController::Instance->ShowChatMain(); }
void ButtonsPanel::UIShowTasksControl() {
    UIControlStack::GetActive()->Create<meta::TasksAndRewardsDialog>(DialogMode::FullscreenWithPanelChest,
                                                                     true, false);
}
void ButtonsPanel::UIShowCupDialog() { NotBuiltYet("UICupControl"); }
void ButtonsPanel::UIShowLeaderBoardDialog() { NotBuiltYet("LeaderboardDialog"); }

}  // namespace shell
