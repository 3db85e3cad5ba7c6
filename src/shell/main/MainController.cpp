/*
 * Connects the main scene to the rest of the game and decides which page the player sees after
 * log-in. OnCreated() registers this object as two services and subscribes to events.
 * HandleEventAccountInitialized() then enables the loop, picks a page for a resumed battle or a
 * first screen, and asks for the reward dialogs. The loop later opens what Queue() has collected
 * and follows push messages that arrive during play.
 */
#include "shell/main/MainController.h"

#include "battle_host/GamePreload.h"
#include "battle_host/saving/UncompletedGame.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/formatting/Terms.h"
#include "meta/clans/boss/ClanBossScreen.h"
#include "meta/daily/DailyGiftDialog.h"
#include "meta/map/MapExpander.h"
#include "meta/profile/OpenProfile.h"
#include "meta/tutorial/TutorialMenu.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/account/Events.h"
#include "net/ads/AdsBonuses.h"
#include "net/chat/ChatManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/events/Tournament.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/shell/OpenedPush.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/popups/UIGameUpdateRewardScreen.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/AndroidEscapeKeyHandler.h"
#include "ui/dialogs/UIConfirmationDialog.h"

using battle_host::GameScreens;
using ui::DialogMode;
using ui::KeyController;
using ui::UIControlStack;
namespace Events = net::Events;

namespace shell {

ENGINE_TYPE(MainController);

void MainController::OnCreated() {
    // Without a connection object the start scene has to run first. Nothing is registered in that
    // case, and Instance isn't set here.
    if (!net::TCPConnection::Instance) {
        engine::Engine::Get().scenes.Load("StartScene");
        return;
    }
    Instance = this;
    services = foundation::ObjectExtensions::GetIoC();
    if (const auto container = services.lock()) {
        container->RegisterSingleton<widgets::INavigation>(*this);
        container->RegisterSingleton<battle_host::IMainScreen>(*this);
    }
    canvas->Tabs().eventTabSelected.Add<&MainController::HandleEventTabSelected>(this);
    Events::EventAccountInitialized.Add<&MainController::HandleEventAccountInitialized>(this);
    net::OpenedPush::eventOpened.Add<&MainController::HandlePushOpened>(this);
    // Registered before ModeWindow's handler, and so called first. Otherwise one key press would return to
    // the list of modes and then ask to quit, too.
    KeyController::RegisterHandlerWithPriority<&MainController::EscHandler>(KeyController::escape, this, 0);
}

void MainController::OnDestroyed() {
    KeyController::UnregisterHandlerWithPriority<&MainController::EscHandler>(KeyController::escape, this, 0);
    net::OpenedPush::eventOpened.Remove<&MainController::HandlePushOpened>(this);
    Events::EventAccountInitialized.Remove<&MainController::HandleEventAccountInitialized>(this);
    // The pointer is empty if OnCreated() returned early, and expired if the container was
    // destroyed first. Either way there is nothing left to delete.
    if (const auto container = services.lock()) {
        container->Delete<widgets::INavigation>();
        container->Delete<battle_host::IMainScreen>();
    }
}

void MainController::HandleEventAccountInitialized() {
    // Comes before the choice of the first screen, because IsInvitedToTournament() looks for a
    // chest dialog in the active stack.
    UIControlStack::ChangeActive(&GameScreens::Instance->MainStack(), false);
    engine::Engine::Get().renderer.fog = {};
    battle_host::GamePreload::ReadAhead();
    meta::MapExpander::Instance->Initialize();
    meta::MapExpander::Instance->MoveToLastTower(false);
    net::Account::Instance->offerManager->UpdateData();
    // Not enabled earlier, because MetaLoop::OnEnabled() subscribes to the account's campaign.
    // From here on HandlePushOpened() also stops ignoring messages on account of the loop.
    loop->SetEnabled(true);
    const auto type = battle_host::CheckAndLoadUncompletedGame();
    if (auto* const sounds = foundation::SoundManager::GetInstance(); sounds && !type)
        sounds->PlayMenuMusic();
    // The tutorial takes over even if a battle was resumed. The first screen, the push message and
    // both reward dialogs are skipped.
    if (net::TutorialManager::IsTutorialActive()) return meta::TutorialMenu::Instance->MoveToWindow();
    if (type) {
        GoToPageOf(*type);
    } else {
        OpenFirstScreen();
        ProcessLastPush();
    }
    if (net::Account::Instance->newVersionGems > 0) QueueUpdateReward();
    if (net::Account::Instance->HasDailyGift()) ShowDailyGiftsScreen();
}

namespace {

// A candidate for the first screen after log-in. The first one in firstScreens that is wanted is opened.
struct FirstScreen {
    bool (*isWanted)(const net::Account& account);
    void (MainController::*open)();
};
// One upgradable hero is enough, and the search stops at the first.
bool HasUpgrade(const net::Account& account) {
    return std::ranges::any_of(account.heroManager->Heroes,
                               [](const auto& hero) { return net::HeroExtension::HasUpgrade(*hero); });
}
// An open chest dialog turns the invitation down, so the search goes on with the next candidates.
bool IsInvitedToTournament(const net::Account& account) {
    const auto& tournament = account.starsTournament;
    return tournament && tournament->IsActive() && !tournament->Started() &&
           !UIControlStack::GetActive()->HasControl("UIOpenChestControl");
}
// A single chest isn't enough: with a count of 1, or with a locked shop, the search goes on to
// HasUpgrade().
bool HasFreeChests(const net::Account&) {
    return net::AdsBonuses::Chest.Count >= 2 && !net::Activities::IsShopLocked();
}
// The order is the priority. With two free chests and an upgradable hero, the store opens and not
// the barrack.
constexpr FirstScreen firstScreens[] = {
    {IsInvitedToTournament, &MainController::GoToPlayWindow},
    {HasFreeChests, &MainController::GoToStore},
    {HasUpgrade, &MainController::GoToBarrack},
    {[](const net::Account&) { return true; }, &MainController::GoToPlayWindow},
};

}  // namespace

// The result is used without a check for the end of the list, because the last entry accepts every
// account. That entry must stay last, since nothing behind it would be reached.
void MainController::OpenFirstScreen() {
    const auto* const first = std::ranges::find_if(
        firstScreens, [](const FirstScreen& screen) { return screen.isWanted(*net::Account::Instance); });
    (this->*first->open)();
}

void MainController::ProcessLastPush() {
    using Push = net::OpenedPush;
    // A received message of unknown subject gets one from the state of the account: unread private
    // messages first, then available clan boss actions, else the support desk. For example, with
    // no unread messages and a boss that can be acted on, the clan boss page opens. The received
    // flag is cleared even if the subject is known.
    if (std::exchange(Push::isReceived, false) && !Push::IsKnown()) {
        const net::Account& account = *net::Account::Instance;
        const auto& boss = account.clanBossEvent;
        (account.chatManager->UnreadPrivateCount > 0 ? Push::isAboutChat
         : boss && boss->IsAvaibleActions()          ? Push::isAboutClanBoss
                                                     : Push::isAboutSupportDesk) = true;
    }
    GoWherePushLeads();
}

// Before log-in the push message is kept for ProcessLastPush().
void MainController::HandlePushOpened() {
    // Returning here leaves the flags of the message as they are.
    if (!loop->IsEnabled() || !net::TCPConnection::Instance->IsAuthenticated()) return;
    // Nothing may lead the player out of the tutorial.
    if (net::TutorialManager::IsTutorialActive()) return net::OpenedPush::Clean();
    // Only leaves a request. MetaLoop::FollowPush() opens the page as soon as no running battle,
    // chest or interface lock forbids it.
    loop->isPushOpened = true;
}

// Each call follows one subject and clears only that flag. If chat and clan boss are both set, the
// chat opens and the clan boss waits for the next call.
void MainController::GoWherePushLeads() {
    using Push = net::OpenedPush;
    if (std::exchange(Push::isAboutChat, false)) return ShowChatMain();
    if (std::exchange(Push::isAboutClanBoss, false)) return GoToClanBossWindow();
    if (std::exchange(Push::isAboutSupportDesk, false)) StartSupportDesk(true);
}

// Chooses the page that belongs to a resumed battle. Types not listed here lead to the main play
// page.
void MainController::GoToPageOf(battle::GameType type) {
    switch (type) {
        case battle::GameType::campaign:
        case battle::GameType::adventure:
        case battle::GameType::bonus:
            return GoToMapWindow();
        case battle::GameType::arena:
            return GoToDuels();
        case battle::GameType::survival:
            return GoToSurvivalWindow();
        default:
            return GoToPlayWindow();
    }
}

void MainController::QueueUpdateReward() {
    LazyCreateDialog<UIGameUpdateRewardScreen>(DialogMode::FullscreenTransparent, {}, {.isLocking = true});
}

void MainController::ShowDailyGiftsScreen() {
    LazyCreateDialog<meta::DailyGiftDialog>(DialogMode::Popup, {}, {.isLocking = true});
}

// Runs for every tab, whatever its number, so a mode that was open doesn't reappear when the
// player comes back.
void MainController::HandleEventTabSelected(int) { canvas->Modes().ShowMain(); }

void MainController::EscHandler() {
    // A visible page such as the campaign map leaves the key to ModeWindow, which returns to the
    // list of modes.
    const bool isOnPage =
        canvas->Modes().GetSceneObject().IsActiveInHierarchy() && !IsInMode(ModeWindow::ScreenMode::MAIN);
    if (!ui::IsBackKeyFree() || net::TutorialManager::IsTutorialActive() ||
        GameScreens::Instance->GetGameWindow() || isOnPage)
        return;
    UIControlStack::GetActive()
        ->Create<ui::UIConfirmationDialog>(DialogMode::Popup)
        .Init(foundation::Terms::Say("QUIT_GAME"), {nullptr, [] { engine::Engine::Get().Quit(); }});
}

// The loop opens at most one waiting dialog per update. On false the action is dropped, because a
// unique dialog of this type is waiting already.
bool MainController::Queue(std::string_view type, bool isUnique, std::function<void()> action) {
    return loop->dialogs.Add(type, isUnique, std::move(action));
}

void MainController::ShowResourceWindow(bool openButtonActive, bool interactable) {
    widgets::ShowResourceWindow({.openButtonActive = openButtonActive, .interactable = interactable});
}

void MainController::HideResourceWindow(bool returnLayer, engine::Event<> complete, bool animate) {
    widgets::HideResourceWindow(returnLayer, std::move(complete), animate);
}

void MainController::AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) {
    widgets::AdjustResourcePanel(camera, settings);
}

// The assignment replaces an action set earlier, so only the last one remains.
void MainController::SetActionAfterReturnFromGame(engine::Event<> action) {
    GameScreens::Instance->ActionAfterReturnFromGame = [action = std::move(action)] { action(); };
}

void MainController::ShowClanBossScreen() { meta::ClanBossScreen::Open(); }

void MainController::ShowProfile(std::shared_ptr<net::ProfileFullInfo> profile) {
    meta::ShowProfile(profile);
}

}  // namespace shell
