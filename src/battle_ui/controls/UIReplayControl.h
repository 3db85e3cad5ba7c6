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

// How fast the battle runs, live or replayed. A paused one stands at normal speed, and the chosen one
// returns. What follows its end has the normal one, too.
class UIReplayControl : public ui::UIControl {
public:
    struct SpeedStep {
        const char* label;
        battle::FP rate;
    };
    // Those that anybody can have. The last is for battles without an account.
    static constexpr SpeedStep speeds[] = {
        {"1/2", battle::FP(0.5f)}, {"X1", 1}, {"X2", 2}, {"X4", 4}, {"X8", 8}};
    static constexpr int normalSpeed = 1;
    static constexpr int userSpeeds = 3, userWithoutAdsSpeeds = 4, editorSpeeds = 5;

    // How many of the speeds the player has.
    int GetSpeedCount() const;
    // The chosen one.
    int GetSpeed() const { return speed; }
    void SetSpeed(int value);
    engine::Event<> SpeedChanged;

    // While it is locked, taps do nothing.
    void SetDefaultSpeed(bool isLocked);
    // What the player chose last for such a battle. Replays always begin at normal speed.
    void RecoverSpeed();
    void SaveSpeedChanging() { settingsBroker->SaveSpeed(*game, speed); }
    // The next one, and after the fastest the slowest.
    void ChangeSpeed();
    void ClickChangeSpeed();

    void OnCreated() override { Prepare(); }
    void OnEnabled() override { ShowSpeed(); }

private:
    // The screen above uses it before it is created.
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
