/*
 * Answers the buttons of the main screen. Settings, tasks and the leaderboard are created on the
 * active control stack, while the chat and the cup window are left to MainController, whose
 * Instance must exist.
 */
#include "shell/main/ButtonsPanel.h"

#include "engine/types/DefineType.h"
#include "meta/daily/TasksAndRewardsDialog.h"
#include "meta/rankings/LeaderboardDialog.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"
#include "shell/main/MainController.h"
#include "shell/settings/UISettingsControl.h"
#include "ui/dialogs/UIControlStack.h"

using ui::DialogMode;
using ui::UIControlStack;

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
// Needs a logged-in account, because the cup comes from the account's cup manager.
void ButtonsPanel::UIShowCupDialog() {
    MainController::Instance->ShowCapWindow(net::Account::Instance->cupManager->GetLastCampaignCup());
}

// Opens the leaderboard that fits the current page: power, duels or stars.
void ButtonsPanel::UIShowLeaderBoardDialog() {
    const MainController& main = *MainController::Instance;
    // The order decides: the talents page is tested first and wins even if duel mode is on as
    // well. Every other page falls through to stars.
    const int mode = main.IsInTalents()    ? meta::LeaderboardDialog::power
                     : main.IsInDuelMode() ? meta::LeaderboardDialog::duels
                                           : meta::LeaderboardDialog::stars;
    UIControlStack::GetActive()
        ->Create<meta::LeaderboardDialog>(DialogMode::Fullscreen)
        .SetViewMode(mode, false);
}

}  // namespace shell
