#pragma once

#include <memory>

#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/brokers/IAnalyticsManagerBroker.h"
#include "battle_ui/brokers/IEnableInvulnerableRequest.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "ui/controls/UIControl.h"
#include "ui/dialogs/IUIBroker.h"

namespace engine {
class Canvas;
}

namespace battle_ui {

// The base of the screens of all battles, live or replayed. Each battle has one of its own, also when it
// starts over. An override calls the base first.
class UIGameControllerBase : public ui::UIControl {
public:
    // The screen of the battle that is open, or none.
    static inline engine::Ref<UIGameControllerBase> currentGame;

    battle::QuestGame& GetGame() const { return *game; }
    engine::Canvas& RootCanvas() const;

    // What stands over the field makes way for a dialog, and returns as it was.
    virtual void ShowControls(bool /*isAnimation*/) {}
    virtual void HideControls(bool /*isAnimation*/) {}
    // The back key: a battle that isn't fought is left.
    void UIReturnToMapClick();

    // A replay that was begun in the menus ends there.
    bool ReturnToMap = false;

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void HandleGameEnter() {}
    virtual void HandleGameExit();
    virtual void HandleGamePrepare();
    // Comes once for each hero.
    virtual void HandleGameStarted() { isGameStarted = true; }
    virtual void HandleGameComplete() {}
    virtual void HandleGameRestored() {}
    virtual void HandleTrigger(std::string /*name*/) {}

    HubSubscriptions hub;
    bool isGameStarted = false;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<ui::IUIBroker> uiBroker;
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<IAnalyticsManagerBroker> analyticsManagerBroker;
    std::shared_ptr<IEnableInvulnerableRequest> enableInvulnerableRequest;
    INJECTED(globalEvents, game, cameraManager, networkBroker, uiBroker, gamePlayer, settingsBroker,
             analyticsManagerBroker, enableInvulnerableRequest)

private:
    ENGINE_CLASS(UIGameControllerBase, (ui::UIControl))
};

}  // namespace battle_ui
