#pragma once

#include "battle_ui/injections/GameControlInjections.h"
#include "battle_ui/screens/UILiveGameController.h"
#include "engine/tweens/Sequence.h"

namespace battle {
class BoosterAISystem;
class BoostersSystem;
class SurvivalDistanceSystem;
class SurvivalGameContinueSystem;
}  // namespace battle

namespace battle_ui {

// The screen of survival runs. It reports the run to the server at its checkpoints.
class UISurvivalGameController : public UILiveGameController {
public:
    void OnPlayClick() override { injection->OnPlayGame(*this); }

    const battle::SurvivalDistanceSystem& Distance() const { return *distanceSystem; }
    bool IsFirstCheckpointReached() const { return isFirstCheckpointReached; }

    // What follows the end of the run; it goes with the screen.
    engine::Sequence sequence;

    void OnCreated() override;
    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void HandleGamePrepare() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    void HandleGameRestored() override;

private:
    void OnSurvivalProcess();
    void ShowGameContinueDialogue();
    void OnCheckpointChanged() { isFirstCheckpointReached = true; }

    battle::Ptr<battle::BoostersSystem> boostersSystem;
    battle::Ptr<battle::BoosterAISystem> boosterAISystem;
    battle::Ptr<battle::SurvivalDistanceSystem> distanceSystem;
    battle::Ptr<battle::SurvivalGameContinueSystem> survivalGameContinueSystem;
    // The run hasn't cost a life yet.
    bool restartAvailable = false;
    bool isFirstCheckpointReached = false;

    std::shared_ptr<ISurvivalGameControlInjection> injection;
    INJECTED(injection)

    ENGINE_CLASS(UISurvivalGameController, (UILiveGameController))
};

}  // namespace battle_ui
