#pragma once

#include "battle_ui/boosters/BoosterButton.h"
#include "battle_ui/displays/SurvivalProgressControl.h"
#include "battle_ui/injections/GameControlInjections.h"
#include "battle_ui/screens/UILiveGameController.h"

namespace battle {
class SurvivalGameContinueSystem;
}

namespace battle_ui {

// The screen of survival runs. It reports the run to the server at its checkpoints.
class UISurvivalGameController : public UILiveGameController {
public:
    void OnPlayClick() override { injection->OnPlayGame(*this); }
    // A run can be restarted until the squad leaves the start, which costs a life.
    bool IsRestartAvailable() const override;

    const battle::SurvivalDistanceSystem& Distance() const { return *distanceSystem; }
    SurvivalProgressControl& Progress() const { return *progressControl; }

    // The animation after the end of the run. Stopped with the screen.
    engine::Sequence sequence;

    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnCreated() override;
    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void HandleGamePrepare() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    void HandleGameRestored() override;
    void HandleTrigger(std::string name) override;
    void WaitForPlayer() override;
    foundation::BoolParam* GetAutoCastSetting() const override {
        return &settingsBroker->IsSurvivalBotEnabled();
    }
    // Switches the automatic use of spells and boosters.
    void SetAutoCast(bool value) override;

private:
    void OnSurvivalProcess();
    void ShowGameContinueDialogue();
    void HandleChoice(bool goesOn);
    void ShowReachedDistance();
    // Moves the notices on the right below or above the booster button.
    void LeaveRoomForBoosters();
    // Whether this run has come to a checkpoint from which later runs can begin.
    bool HasReachedRollback() const;
    void Celebrate();

    engine::Ref<SurvivalProgressControl> progressControl;
    engine::Ref<BoosterButton> abilityControl;
    // Shows and hides the panel with the distance and the gold.
    engine::Ref<ui::UITween> distanceTween;

    battle::Ptr<battle::BoostersSystem> boostersSystem;
    battle::Ptr<battle::BoosterAISystem> boosterAISystem;
    battle::Ptr<battle::SurvivalDistanceSystem> distanceSystem;
    battle::Ptr<battle::SurvivalGameContinueSystem> survivalGameContinueSystem;
    bool restartAvailable = false;

    std::shared_ptr<ISurvivalGameControlInjection> injection;
    INJECTED(injection)

    ENGINE_CLASS(UISurvivalGameController, (UILiveGameController),
                 (progressControl, abilityControl, distanceTween))
};

}  // namespace battle_ui
