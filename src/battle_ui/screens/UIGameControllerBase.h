#pragma once

#include <memory>

#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/brokers/IAnalyticsManagerBroker.h"
#include "battle_ui/brokers/IEnableInvulnerableRequest.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "battle_ui/controls/UIPauseControl.h"
#include "battle_ui/controls/UIReplayControl.h"
#include "battle_ui/displays/UIBossHPController.h"
#include "battle_ui/displays/UIEnergySliderControl.h"
#include "battle_ui/displays/UIHPBarControl.h"
#include "battle_ui/displays/UITextDamageManager.h"
#include "battle_ui/displays/UITriggerTextController.h"
#include "battle_ui/notices/ManagerGameEventNotification.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "ui/controls/UIControl.h"
#include "ui/dialogs/IUIBroker.h"

namespace engine {
class Canvas;
}

namespace battle_ui {

// The base of the screens of all battles, live or replayed. Each battle gets a new screen, even after a
// restart. Overrides have to call the base class first.
class UIGameControllerBase : public ui::UIControl {
public:
    // The screen of the current battle, or null.
    static inline engine::Ref<UIGameControllerBase> currentGame;

    battle::QuestGame& GetGame() const { return *game; }
    engine::Canvas& RootCanvas() const;

    // These two hide the controls for a dialog, and show them again as they were.
    virtual void ShowControls(bool isAnimation);
    virtual void HideControls(bool isAnimation);
    void ShowEnergyControl(bool isAnimation) { energySliderTween->Show(isAnimation); }
    void HideEnergyControl(bool isAnimation) { energySliderTween->Hide(isAnimation); }
    UIEnergySliderControl& EnergyBar() const { return *energySliderControl; }
    // Called by the back key. Leaves a battle that hasn't begun.
    void UIReturnToMapClick();
    virtual void UIPauseClick() { ShowPauseDialog(true); }
    virtual bool IsRestartAvailable() const { return game->GamePlaying; }

    // Whether the replay returns to the menus, and not to the battle from which it was opened.
    bool ReturnToMap = false;

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAppPaused(bool paused) override;

protected:
    virtual void HandleGameEnter();
    virtual void HandleGameExit();
    virtual void HandleGamePrepare();
    // In most modes called for each hero, not once per battle.
    virtual void HandleGameStarted();
    virtual void HandleGameComplete();
    // Restored battles are paused, and wait for the player.
    virtual void HandleGameRestored();
    virtual void HandleTrigger(std::string name);
    virtual void HandleAbilityUsed(uint8_t controller, battle::EntityRef unit);
    virtual void HandleCharacterDamaged(battle::DamageBlock damageBlock);

    // Announces an event across the screen.
    void ShowMoment(UITriggerType type, const char* term);
    // Created when it is first used.
    ManagerGameEventNotification& GetManagerEvents();
    void ShowFloatDamageNumbers(const battle::DamageBlock& damageBlock, const engine::SceneObject& body);
    // Shows the button if the player's level is high enough.
    virtual void ShowSpeedButton(bool isAnimation);
    void HideSpeedButton(bool isAnimation);
    void RecoverSpeed();
    void ShowPauseDialog(bool isAnimation);
    // The visible body of a unit, or null.
    const engine::SceneObject* FindBody(const battle::EntityRef& unit) const;
    // Opens a dialog in which the player resumes a restored battle.
    virtual void WaitForPlayer() { ShowPauseDialog(false); }

    HubSubscriptions hub;
    bool isGameStarted = false;
    // Null while damage numbers are switched off.
    engine::Ref<UITextDamageManager> uiTextDamageManager;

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

    engine::Ref<UITriggerTextController> triggerTextController;
    // Null on screens without this button.
    engine::Ref<UIReplayControl> replayControl;
    engine::Ref<UIEnergySliderControl> energySliderControl;
    // The parent of the notices.
    engine::Ref<engine::RectTransform> contentForEvents;

private:
    bool IsPlaying() const { return game->GamePlaying && !game->IsComplete(); }
    void HandlePauseHide(ui::UIControl& dialog, bool animated);
    void SetDefaultSpeedAndHideSpeedButton();
    void HandleUsedGlobalAbility(battle::GlobalAbilityEnum ability, battle::BoosterConfig config);
    void HandleBoosterUsed(battle::GlobalAbilityEnum booster) { networkBroker->BoosterUsed(booster); }
    void HandleUsedTalent(battle::TalentsEnum talent, uint8_t controller);
    void HandleCooldown(battle::EntityRef unit, int32_t seconds);
    void HandleStunned(battle::EntityRef unit, float seconds);
    void TryCreateOrUpdateNotificationStateHero(const battle::EntityRef& unit, float seconds,
                                                std::string_view typeState);
    void HandleCharacterDead(battle::EntityRef unit);
    void BossHandler(battle::EntityRef unit);
    void BossDeadHandler(battle::EntityRef unit);
    void SetActiveDamageIndicators(bool active);
    void ShowActiveBoosters();

    engine::Ref<ui::UITween> energySliderTween;
    engine::Ref<UITextDamageManager> uiTextDamageManagerTemplate;
    engine::Ref<ui::UITween> speedButtonTween;
    engine::Ref<UIHPBarControl> hpBarControl;
    // Shown while there is a boss.
    engine::Ref<ui::UITween> bossHPTween;
    engine::Ref<UIBossHPController> bossHPController;

    engine::Ref<UIPauseControl> pauseControl;
    engine::Ref<ManagerGameEventNotification> managerEvents;
    // Whether the energy bar was shown before HideControls().
    bool safeEnergySliderState = false;
    battle::Ptr<presentation::VisualFactorySystem> visualFactory;

    ENGINE_CLASS(UIGameControllerBase, (ui::UIControl),
                 (contentForEvents, triggerTextController, replayControl, speedButtonTween, hpBarControl,
                  energySliderControl, uiTextDamageManagerTemplate, energySliderTween, bossHPTween,
                  bossHPController, UIPauseClick))
};

}  // namespace battle_ui
