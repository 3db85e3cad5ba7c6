#pragma once

#include <memory>

#include "battle/levels/GameType.h"
#include "battle_host/GameScreens.h"
#include "battle_host/brokers/BattleReports.h"
#include "battle_host/shell/IMainScreen.h"
#include "meta/support/SupportDeskStartProcessor.h"
#include "shell/main/MainCanvas.h"
#include "shell/main/MetaLoop.h"
#include "shell/startup/ScreenTimeout.h"
#include "widgets/INavigation.h"
#include "widgets/rewards/ResourcePanel.h"

namespace foundation {
class IoCContainer;
}
namespace net {
enum class ChatScreenType;
}

namespace shell {

// The root of the main scene. After log-in it resumes an interrupted battle or opens the first screen; from
// then on it opens all other pages.
class MainController : public engine::Component,
                       public widgets::INavigation,
                       public battle_host::IMainScreen {
public:
    enum Tab { Store, Barrack, Play, Talents, Clan };

    static inline engine::Ref<MainController> Instance;

    // Returns the API level of the phone's Android system. Empty on other systems.
    static inline std::function<int()> androidVersion;
    // Whether the system can ask for a rating within the game. Older versions of Android can't.
    static bool CheckAndroidVersion() { return !androidVersion || androidVersion() > 20; }

    MainCanvas& Canvas() const { return *canvas; }

    // Whether to remind the player if their account is going to be deleted.
    bool showCancelAccountDeletionDialog = true;

    void GoToGemsStore() override { ShowInStore(&meta::UIGoldShopWindow::GoToGems); }
    void GoToGoldStore() override { ShowInStore(&meta::UIGoldShopWindow::GoToGold); }
    void GoToPiggyBankStore() { ShowInStore(&meta::UIGoldShopWindow::GoToPiggy); }
    void GoToStore() { GoToTab(Store); }
    void GoToPlayWindow() override { GoToMode(ModeWindow::ScreenMode::MAIN); }
    void GoToMapWindow() override { GoToMode(ModeWindow::ScreenMode::CAMPAIGN); }
    void GoToDuels() { GoToMode(ModeWindow::ScreenMode::DUELS); }
    void GoToSurvivalWindow() { GoToMode(ModeWindow::ScreenMode::SURVIVAL); }
    void GoToClanBossWindow();
    void GoToBarrack() override { GoToTab(Barrack); }
    void GoToTalents() override { GoToTab(Talents); }
    void GoToClan() override;
    void GoToClanTournament() override;

    bool IsMainWindowActive() const override;
    bool IsInStore() const { return IsIn(Store); }
    bool IsInBarrack() const override { return IsIn(Barrack); }
    bool IsInCampaign() const override { return IsInMode(ModeWindow::ScreenMode::CAMPAIGN); }
    bool IsInPlayMode() const override { return IsInMode(ModeWindow::ScreenMode::MAIN); }
    bool IsInDuelMode() const override { return IsInMode(ModeWindow::ScreenMode::DUELS); }
    bool IsInSurvivalMode() const override { return IsInMode(ModeWindow::ScreenMode::SURVIVAL); }
    bool IsInTalents() const override { return IsIn(Talents); }

    engine::SceneObject* GetTabInventory() const override { return GetTab(Barrack); }
    engine::SceneObject* GetTabMap() const override { return GetTab(Play); }
    engine::SceneObject* GetCampaignButton() const override;
    engine::SceneObject* GetTasksButton() const override;
    void ShowMage(bool isShown) override;

    void ShowCapWindow(const net::Cup& cup) override;
    // Also while the dialog is queued.
    bool IsCupWindowActive() const { return isCupWindowActive; }

    void ShowChatMain() override;
    void ShowChatClan() override;
    void ShowPrivateChat(std::shared_ptr<net::Profile> profile, bool exclusiveMode,
                         bool isAnimation) override;
    bool IsOpenedChatControl() const override;
    void StartSupportDesk(bool goToLastTicket) override;
    void CloseSupportDesk() override;
    void CancelCurrentNotifications() override { canvas->Notifications().CancelCurrentNotifications(); }
    // Opens the page for the last opened push message, but only once.
    void GoWherePushLeads();

    void ShowResourceWindow(bool openButtonActive, bool interactable) override;
    void HideResourceWindow(bool returnLayer, engine::Event<> complete, bool animate) override;
    void AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) override;
    void UpdateChestPanel() override { widgets::UpdateChestPanel(); }
    void SetActionAfterReturnFromGame(engine::Event<> action) override;
    void TrackRestart() override { battle_host::ReportRestart(); }
    void ShowProfile(std::shared_ptr<net::ProfileFullInfo> profile) override;
    void ShowClanBossScreen() override;

    void OnCreated() override;
    void OnStart() override { ScreenTimeout::Initialize(); }
    void OnDestroyed() override;

protected:
    bool Queue(std::string_view type, bool isUnique, std::function<void()> action) override;

private:
    void HandleEventAccountInitialized();
    void HandleEventTabSelected(int);
    void EscHandler();
    void OpenFirstScreen();
    void ProcessLastPush();
    void HandlePushOpened();
    void GoToPageOf(battle::GameType type);
    void QueueUpdateReward();
    void ShowDailyGiftsScreen();

    void ShowChat(net::ChatScreenType type);
    void ShowInStore(void (meta::UIGoldShopWindow::*section)());
    // Closes all dialogs and opens the tab. Does nothing if it is open already.
    void GoToTab(Tab tab);
    void GoToMode(ModeWindow::ScreenMode mode);
    // Returns false for all tabs until the first one is selected.
    bool IsIn(Tab tab) const { return canvas->Tabs().GetTabs()[tab]->IsSelected(); }
    bool IsInMode(ModeWindow::ScreenMode mode) const;
    engine::SceneObject* GetTab(Tab tab) const;

    engine::Ref<MainCanvas> canvas;
    engine::Ref<MetaLoop> loop;
    meta::SupportDeskStartProcessor supportDesk;
    bool isCupWindowActive = false;
    // The container in which this object is registered.
    std::weak_ptr<foundation::IoCContainer> services;

    ENGINE_CLASS(MainController, (engine::Component), (canvas, loop))
};

}  // namespace shell
