// How the main controller leads to all places.

#include "net/account/Account.h"
#include "shell/main/MainController.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/NotBuiltYet.h"

using ui::UIControlStack;
using widgets::NotBuiltYet;

namespace shell {

bool MainController::IsMainWindowActive() const {
    return battle_host::GameScreens::Instance->MainStack().GetSceneObject().IsActive();
}

bool MainController::IsInMode(ModeWindow::ScreenMode mode) const {
    return IsIn(Play) && canvas->Modes().GetMode() == mode;
}

void MainController::GoToTab(Tab tab) {
    if (IsIn(tab)) return;
    UIControlStack::GetActive()->HideAll(true);
    canvas->Tabs().SetActiveTab(tab, false);
}

// The tab comes first, since selecting it leads to the list of modes.
void MainController::GoToMode(ModeWindow::ScreenMode mode) {
    GoToTab(Play);
    canvas->Modes().SetMode(mode);
}

void MainController::GoToStore() {
    if (IsMainWindowActive()) GoToTab(Store);
}

void MainController::GoToClan() {
    UIControlStack::GetActive()->HideAll(true);
    GoToTab(Clan);
}

void MainController::GoToClanTournament() {
    UIControlStack::GetActive()->HideAll(true);
    GoToPlayWindow();
}

void MainController::GoToClanBossWindow() {
    GoToPlayWindow();
    if (net::Account::Instance->HasClan()) NotBuiltYet("ClanBossScreen");
}

engine::SceneObject* MainController::GetTab(Tab tab) const {
    return &canvas->Tabs().GetTabs()[tab]->GetSceneObject();
}

engine::SceneObject* MainController::GetCampaignButton() const { return &canvas->Modes().CampaignButton(); }
engine::SceneObject* MainController::GetTasksButton() const {
    return &canvas->Buttons().TasksButton().GetSceneObject();
}
void MainController::ShowMage(bool isShown) { canvas->Modes().Mage().SetActive(isShown); }

void MainController::ShowCapWindow(const net::Cup&) { NotBuiltYet("UICupControl"); }

void MainController::ShowChatMain() { NotBuiltYet("ChatControl"); }
void MainController::ShowChatClan() { NotBuiltYet("ChatControl"); }
void MainController::ShowPrivateChat(std::shared_ptr<net::Profile>, bool, bool) {
    NotBuiltYet("ChatControl");
}
void MainController::StartSupportDesk(bool) { NotBuiltYet("SupportDesk"); }

}  // namespace shell
