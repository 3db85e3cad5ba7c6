// The functions of MainController that open tabs, pages and dialogs.

#include "meta/chat/ChatControl.h"
#include "meta/clans/boss/ClanBossScreen.h"
#include "meta/cups/UICupControl.h"
#include "meta/tournaments/ClanTournamentDialog.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/main/MainController.h"
#include "ui/dialogs/MakeWay.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/marks/NotificationMarkManager.h"

using ui::UIControlStack;

namespace shell {

bool MainController::IsMainWindowActive() const {
    return battle_host::GameScreens::Instance->MainStack().GetSceneObject().IsActive();
}

bool MainController::IsInMode(ModeWindow::ScreenMode mode) const {
    return IsIn(Play) && canvas->Modes().GetMode() == mode;
}

void MainController::GoToTab(Tab tab) {
    if (IsIn(tab)) return;
    ui::MakeWay();
    canvas->Tabs().SetActiveTab(tab, false);
}

// The tab is opened first, because selecting it resets the mode to the list.
void MainController::GoToMode(ModeWindow::ScreenMode mode) {
    GoToTab(Play);
    canvas->Modes().SetMode(mode);
}

void MainController::ShowInStore(void (meta::UIGoldShopWindow::*section)()) {
    if (!IsMainWindowActive()) return;
    // Close the dialogs over the store. GoToTab() doesn't do that if the store is open already.
    ui::MakeWay();
    GoToTab(Store);
    (canvas->Store().*section)();
}

void MainController::GoToClan() {
    ui::MakeWay();
    GoToTab(Clan);
}

void MainController::GoToClanTournament() {
    ui::MakeWay();
    GoToPlayWindow();
    meta::ClanTournamentDialog::Open();
}

void MainController::GoToClanBossWindow() {
    GoToPlayWindow();
    if (net::Account::Instance->HasClan()) meta::ClanBossScreen::Open();
}

engine::SceneObject* MainController::GetTab(Tab tab) const {
    return &canvas->Tabs().GetTabs()[tab]->GetSceneObject();
}

engine::SceneObject* MainController::GetCampaignButton() const { return &canvas->Modes().CampaignButton(); }
engine::SceneObject* MainController::GetTasksButton() const {
    return &canvas->Buttons().TasksButton().GetSceneObject();
}
void MainController::ShowMage(bool isShown) {
    canvas->Modes().Mage().FindComponent<ui::UITween>()->Toggle(isShown, isShown);
}

void MainController::ShowCapWindow(const net::Cup& cup) {
    if (std::exchange(isCupWindowActive, true)) return;
    LazyCreateDialog<meta::UICupControl>(
        ui::DialogMode::Fullscreen, [&cup](meta::UICupControl& screen) { screen.UpdateData(&cup); },
        {.isLocking = true, .beforeUnlock = {this, [this] { isCupWindowActive = false; }}});
    // Other dialogs may be waiting for flying rewards. The player has tapped for this one.
    loop->dialogs.Prefer(meta::UICupControl::StaticType().name);
}

bool MainController::IsOpenedChatControl() const {
    return UIControlStack::GetActive()->GetControl<meta::ChatControl>() != nullptr;
}

namespace {

// Returns the open chat, or null. Closes the dialogs over it, for example a profile from which the player is
// led back to the chat.
meta::ChatControl* UncoverChat() {
    const UIControlStack& stack = *UIControlStack::GetActive();
    auto* const chat = stack.GetControl<meta::ChatControl>();
    if (!chat) return nullptr;
    for (const auto& item : stack.GetStack(true)) {
        if (item->Owner == chat) break;
        item->Hide(false);
    }
    return chat;
}

}  // namespace

void MainController::ShowChat(net::ChatScreenType type) {
    UIControlStack& stack = *UIControlStack::GetActive();
    if (auto* const open = UncoverChat()) return open->SwitchScreen(type);
    stack.Show<meta::ChatControl>(ui::DialogMode::Fullscreen,
                                  [type](meta::ChatControl& chat) { chat.Set(type); });
}

void MainController::ShowPrivateChat(std::shared_ptr<net::Profile> profile, bool exclusiveMode,
                                     bool isAnimation) {
    UIControlStack& stack = *UIControlStack::GetActive();
    if (auto* const open = UncoverChat()) return open->OpenPrivateChat(profile, exclusiveMode, isAnimation);
    const auto fill = [&](meta::ChatControl& chat) { chat.SetPrivateChat(profile, exclusiveMode); };
    stack.Show<meta::ChatControl>(ui::DialogMode::Fullscreen, fill, isAnimation);
}

void MainController::ShowChatClan() {
    if (net::Account::Instance->HasClan()) ShowChat(net::ChatScreenType::ClanChannel);
}

// Opens the chat at unread messages, or else where the player last was.
void MainController::ShowChatMain() {
    using enum net::ChatScreenType;
    if (net::TutorialManager::IsTutorialActive()) return;
    const net::ChatManager& chat = *net::Account::Instance->chatManager;
    if (chat.UnreadPrivateCount > 0) {
        const auto user = chat.GetFirstItemUserWithUnreadMessage();
        if (chat.UnreadPrivateCount == 1 && user) return ShowPrivateChat(user->profile, false, true);
        return ShowChat(UsersList);
    }
    if (const auto clan = chat.GetOwnClanChannel(); clan && clan->UnreadCount > 0)
        return ShowChat(ClanChannel);
    if (chat.currentScreen != UserChannel) return ShowChat(chat.currentScreen);
    const auto last = chat.currentChannel.lock();
    const auto profile =
        last ? net::Account::Instance->sharedProfiles->GetProfileByID(last->IDProfile) : nullptr;
    if (!profile || chat.IsInBlocklist(profile->id)) return ShowChat(MainChannel);
    ShowPrivateChat(profile, false, true);
}

// If the support has replied, its tickets are opened even without goToLastTicket.
void MainController::StartSupportDesk(bool goToLastTicket) {
    if (net::TutorialManager::IsTutorialActive()) return;
    auto& marks = widgets::NotificationMarkManager::Instance();
    const bool hasReply = marks[ui::MarkType::NewMessageSupportDesk].Count() > 0;
    if (hasReply) marks.ClearSupportDeskMessagesCounter();
    supportDesk.StartSupportDesk(goToLastTicket || hasReply);
}

void MainController::CloseSupportDesk() {
    widgets::NotificationMarkManager::Instance().ClearSupportDeskMessagesCounter();
    supportDesk.CloseSupportDesk();
}

}  // namespace shell
