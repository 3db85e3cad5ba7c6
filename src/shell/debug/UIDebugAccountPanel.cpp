/*
 * Connects the controls of a debug panel to the client's settings, the server connection and
 * requests that change the player's account. OnCreated binds the toggles once, while OnEnabled
 * refreshes the connection text and the account part at each opening. The other methods answer
 * buttons, and most just pass fixed arguments on. Handlers that use the account object check that
 * it exists, because the panel also works before log-in; those that change the server need
 * TCPConnection::Instance to be there.
 */
#include "shell/debug/UIDebugAccountPanel.h"

#include "battle_host/GamePlayer.h"
#include "battle_ui/debug/UIGameMemoryPanel.h"
#include "engine/routines/Routines.h"
#include "engine/scene/ComponentLists.h"
#include "engine/storage/Preferences.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/settings/StoredValues.h"
#include "meta/store/OfferLists.h"
#include "meta/tournaments/ClanTournamentDialog.h"
#include "net/account/Account.h"
#include "net/ads/AdsManager.h"
#include "net/events/Tournament.h"
#include "net/link/Deployment.h"
#include "net/link/TCPConnection.h"
#include "net/requests/AdministrativeRequests.h"
#include "net/requests/ChestRequests.h"
#include "net/requests/ProfileRequests.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/survival/SurvivalManager.h"
#include "shell/debug/UIDebugConnectDialog.h"
#include "shell/popups/UIChangeAccountControl.h"
#include "shell/popups/UINewsScreen.h"
#include "shell/startup/LocalizationLoader.h"
#include "shell/startup/RemoteCatalogueSettings.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace Settings = foundation::ApplicationSettings;
using namespace net::ServerRequest;
using net::TCPConnection;

namespace shell {

ENGINE_TYPE(UIDebugAccountPanel);

namespace {

template <class T>
void OpenPopup() {
    ui::UIControlStack::GetActive()->Create<T>(ui::DialogMode::Popup);
}

// Does nothing before log-in, when there is no account and so no survival manager.
void ClearSurvival(bool isLocal) {
    if (const auto& account = net::Account::Instance) account->survivalManager->SurvivalClearProcess(isLocal);
}

}  // namespace

void UIDebugAccountPanel::OnCreated() {
    // Each toggle gets the address of its setting, not a copy of the value, so the toggle and the
    // rest of the client work on the same setting.
    debugToggle->SetData(&Settings::IsDebugActive);
    memoryPanelToggle->SetData(&Settings::IsMemoryPanelActive);
    showRoomToggle->SetData(&Settings::IsShowRoomActive);
    analyticsToggle->SetData(&Settings::IsDebugAnalytics);
    consoleToggle->SetData(&Settings::IsDebugConsole);
    questCompleteToggle->SetData(&Settings::IsDebugQuestComplete);
    questCheckToggle->SetData(&Settings::IsDebugQuestCheck);
    damageTextToggle->SetData(&Settings::IsDamageTextActive);
    fpsToggle->SetData(&Settings::IsShowFPS);
    // The handler runs on changes only. Nothing applies the current value here, so the memory
    // panel keeps its state until the setting next changes.
    Settings::IsMemoryPanelActive.EventValueChanged.Add<&UIDebugAccountPanel::ShowMemoryPanel>(this);
}

void UIDebugAccountPanel::OnEnabled() {
    UIControl::OnEnabled();
    // Without a connection object the old text stays. The text isn't updated while the panel is
    // open, so after a change of server it is current again only once the panel has been closed
    // and reopened.
    if (const auto& link = TCPConnection::Instance)
        connectionText->SetText("Remote " + link->GetRemoteEndPointInfo() + " local " +
                                link->GetLocalEndPointInfo() + "\nActual server: " + link->Settings.conHost);
    // Hides the account's buttons before log-in. A log-in while the panel is open shows them at
    // the next opening.
    accountPanel->SetActive(net::Account::Instance != nullptr);
}

void UIDebugAccountPanel::ShowMemoryPanel(bool isShown) {
    // The search has to include inactive objects, or a hidden memory panel could never be found
    // and shown again. If there are several, only the first is switched; if there are none,
    // nothing happens.
    const auto panels =
        engine::Engine::Get().components.Find<battle_ui::UIGameMemoryPanel>(engine::Loaded::InactiveToo);
    if (!panels.empty()) panels.front()->GetSceneObject().SetActive(isShown);
}

void UIDebugAccountPanel::UICreateNews() { OpenPopup<UINewsScreen>(); }
void UIDebugAccountPanel::UIChangeAccount() { OpenPopup<UIChangeAccountControl>(); }

void UIDebugAccountPanel::UIConnectToCustomServer() { OpenPopup<UIDebugConnectDialog>(); }
void UIDebugAccountPanel::UINewAccount() { TCPConnection::Instance->ConnectWithNewAccount(); }
void UIDebugAccountPanel::UIConnectToDebuggerServer() { TCPConnection::Instance->ConnectToDebuggerServer(); }
void UIDebugAccountPanel::UIConnectToLocalhostServer() {
    TCPConnection::Instance->ConnectToLocalhostServer();
}
void UIDebugAccountPanel::UIConnectToDeveloperServer() {
    TCPConnection::Instance->ConnectToDeveloperServer();
}
void UIDebugAccountPanel::UIConnectToMainServer() { TCPConnection::Instance->ConnectToProductionServer(); }

// Despite its name this gives the player gems.
void UIDebugAccountPanel::UIGetGold() { PLZGiveMeTheMoney(0, 10000, 0); }
// Stars are the third argument, gems the second.
void UIDebugAccountPanel::UIGetStars() { PLZGiveMeTheMoney(0, 0, 100); }
void UIDebugAccountPanel::UICompleteCup() { CompleteCupConditions(); }
void UIDebugAccountPanel::UICompleteAllTasks() { CompleteAllTasks(); }
void UIDebugAccountPanel::UIResetAllTasks() { ResetAllTasks(); }
// GoToTheFuture takes seconds, so ten hours are 10 * 3600 = 36000 and a week is 7 * 86400 =
// 604800.
void UIDebugAccountPanel::UIPlus1Min() { GoToTheFuture(60); }
void UIDebugAccountPanel::UIPlus10Min() { GoToTheFuture(600); }
void UIDebugAccountPanel::UIPlus1Hour() { GoToTheFuture(3600); }
void UIDebugAccountPanel::UIPlus10Hours() { GoToTheFuture(36000); }
void UIDebugAccountPanel::UIPlus1Day() { GoToTheFuture(86400); }
void UIDebugAccountPanel::UIPlus1Week() { GoToTheFuture(604800); }
void UIDebugAccountPanel::ResetSurvival() { ClearSurvival(false); }
void UIDebugAccountPanel::ResetSurvivalLocal() { ClearSurvival(true); }
// The full name is needed: inside the class, a bare ClearOffers() would find this method and call
// itself without end.
void UIDebugAccountPanel::ClearOffers() { net::ServerRequest::ClearOffers(); }

// The panel and the flying rewards are cleared away before the loading screen and the game come
// up. GamePlayer::Instance must exist by then.
void UIDebugAccountPanel::UITestSavePositionScreen() {
    Close();
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    battle_host::GamePlayer::Instance->CreateNewFakeGame("ArenaDefault1");
}

void UIDebugAccountPanel::ShowAllPurchases() {
    // Creates the dialog directly, because OpenPopup is fixed to the Popup mode.
    ui::UIControlStack::GetActive()->Create<meta::UIAllPurchases>(ui::DialogMode::FullscreenWithPanelChest);
}

void UIDebugAccountPanel::UIShowAd1() { net::AdsManager::ShowVelmoraAd({}, {}, true); }
void UIDebugAccountPanel::UIShowAd2() { net::AdsManager::Show(net::AdType::FreeChest, {}, {}); }
void UIDebugAccountPanel::UIAdTest() { net::AdsManager::CheckIntegration(); }

void UIDebugAccountPanel::UITestStartStackOffers() {
    if (const auto& account = net::Account::Instance) account->offerManager->StackOffersTest();
}
void UIDebugAccountPanel::UITestSkipAllOffers() {
    if (const auto& account = net::Account::Instance) account->offerManager->SkipAllOffers();
}
void UIDebugAccountPanel::TestClanStars() {
    // The account is only a condition here; the dialog isn't given it.
    if (net::Account::Instance) meta::ClanTournamentDialog::Open();
}

// Shows no list: the server's reply only appears in the log.
void UIDebugAccountPanel::OnClickedTopUsersClanStars() {
    // An account may have no clan stars tournament, so both are checked, and without either no
    // request is sent.
    const auto& account = net::Account::Instance;
    if (account && account->clanStarsTournament) account->clanStarsTournament->GetPlayersListRequest({});
}

void UIDebugAccountPanel::UpdateAssets() { RemoteCatalogueSettings::AdjustURL(); }
void UIDebugAccountPanel::ClearAssets() { RemoteCatalogueSettings::ClearCache(); }
// Deletes every preference in the store, including the address that UIDebugConnectDialog keeps
// there, so that dialog suggests its preset again.
void UIDebugAccountPanel::ClearPlayerPrefs() { foundation::GetPreferences().DeleteAll(); }
void UIDebugAccountPanel::ForceUpdateLocalizaionFile() { LocalizationLoader::CheckLocalizationFile(true); }

void UIDebugAccountPanel::ForceUpdateLocalizationFromCSV() {
    // The routine belongs to the engine's common host and not to this panel, so the import doesn't
    // depend on the panel, which may be closed meanwhile.
    engine::StartRoutine(
        engine::Routines::Get().GetHost(),
        LocalizationLoader::Import_CSV(net::GetDeployment().textsAddress + "/localization.csv"));
}

}  // namespace shell
