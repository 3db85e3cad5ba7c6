#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "engine/text/Text.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/TimeScaleSystem.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Controls the speed of a battle, live or replayed. The selected speed applies while the battle runs. During
// a pause and after the end the speed is normal.
class UIReplayControl : public ui::UIControl {
public:
    struct SpeedStep {
        const char* label;
        battle::FP rate;
    };
    // All speeds. The last one is only for battles without an account.
    static constexpr SpeedStep speeds[] = {
        {"1/2", battle::FP(0.5f)}, {"X1", 1}, {"X2", 2}, {"X4", 4}, {"X8", 8}};
    static constexpr int normalSpeed = 1;
    static constexpr int userSpeeds = 3, userWithoutAdsSpeeds = 4, editorSpeeds = 5;

    // How many of the speeds are unlocked, counted from the slowest.
    int GetSpeedCount() const;
    // The index of the selected speed.
    int GetSpeed() const { return speed; }
    void SetSpeed(int value);
    engine::Event<> SpeedChanged;

    // Selects the normal speed. With isLocked, the player can't change it.
    void SetDefaultSpeed(bool isLocked);
    // Selects the speed that the player chose last in this mode. Replays always begin at normal speed.
    void RecoverSpeed();
    void SaveSpeedChanging() { settingsBroker->SaveSpeed(*game, speed); }
    // Selects the next speed, or the slowest one after the fastest.
    void ChangeSpeed();
    void ClickChangeSpeed();

    void OnCreated() override { Prepare(); }
    void OnEnabled() override { ShowSpeed(); }

private:
    // Called before OnCreated() if the battle screen needs the control earlier.
    void Prepare();
    void GamePaused(bool paused);
    void Apply();
    void ShowSpeed();

    engine::Ref<engine::Text> speedButtonText;
    bool isReplayControl = false;
    int speed = normalSpeed;
    bool isPaused = false;
    bool lockControl = false;
    battle::Ptr<presentation::TimeScaleSystem> timeScaleSystem;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<INetworkBroker> networkBroker;
    INJECTED(game, globalEvents, settingsBroker, networkBroker)

    ENGINE_CLASS(UIReplayControl, (ui::UIControl), (speedButtonText, isReplayControl, ClickChangeSpeed))
};

}  // namespace battle_ui
