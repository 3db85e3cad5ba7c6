/*
 * Shows the distance and the gold of a replayed survival run. Passing a checkpoint recounts the
 * gold, and the counters are hidden when the run completes. The end dialog is opened by the camera
 * event, after a wait, and not by HandleGameComplete().
 */
#include "battle_ui/replays/UISurvivalReplayGameController.h"

#include <fmt/format.h>

#include "battle_ui/controls/UIReplayEndControl.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UISurvivalReplayGameController);

void UISurvivalReplayGameController::OnCreated() {
    UIReplayGameController::OnCreated();
    // Fetched once here, because the checkpoint and trigger handlers read it without a check.
    distanceSystem = game->GetSystem<battle::SurvivalDistanceSystem>();
}

void UISurvivalReplayGameController::OnEnabled() {
    UIReplayGameController::OnEnabled();
    hub.Add<&UISurvivalReplayGameController::OnChangeCameraTarget>(globalEvents->ChangeCameraTarget, this);
    hub.Add<&UISurvivalReplayGameController::OnCheckpointChanged>(globalEvents->CheckpointChanged, this);
}

void UISurvivalReplayGameController::HandleGameEnter() {
    UIReplayGameController::HandleGameEnter();
    // A wait that is still running would open its end dialog over the battle that is now entered.
    ending.Stop();
    ui::ScreenLoad::HideNow();
}

void UISurvivalReplayGameController::HandleGameStarted() {
    UIReplayGameController::HandleGameStarted();
    for (const auto& counter : {distanceTween, goldTween}) counter->TryToggle(true, true);
}

void UISurvivalReplayGameController::HandleGameComplete() {
    UIReplayGameController::HandleGameComplete();
    ToggleCounters(false, true);
    if (auto* sounds = foundation::SoundManager::GetInstance()) {
        sounds->PlayGameWinEntry();
        sounds->PlayGameWinMusic();
    }
}

void UISurvivalReplayGameController::OnChangeCameraTarget(engine::Transform*, float time) {
    // The routine is kept in a member, so that HandleGameEnter() can stop it during the wait. The
    // time is captured by value, because the routine goes on after this method has returned.
    ending = engine::StartRoutine(*this, [this, time]() -> engine::Routine {
        co_await engine::Seconds(time);
        AskToRewatch<UISurvivalReplayEndControl>();
    });
}

// Shows the gold of all checkpoints that the run has passed.
void UISurvivalReplayGameController::OnCheckpointChanged() {
    int64_t earned = 0;
    // The sum is rebuilt from zero on each event, so a repeated event can't count gold twice. The
    // starting checkpoint is left out and the current one is included: a run from 2 that has
    // reached 4 gets the gold of 3 and 4, so 10 and 15 give 25.
    for (const battle::CheckpointInfo& checkpoint : distanceSystem->SurvivalInfo.checkpointsInfo)
        if (checkpoint.index > distanceSystem->StartCheckpoint &&
            checkpoint.index <= distanceSystem->GetCurrentCheckpoint())
            earned += checkpoint.gold;
    gold->SetValue(earned, true);
}

void UISurvivalReplayGameController::HandleTrigger(std::string name) {
    UIReplayGameController::HandleTrigger(name);
    // Other names are left to the base class, which has already seen this one too.
    if (name == "CheckpointUI")
        triggerTextController->Activate(UITriggerType::Checkpoint,
                                        fmt::format("{}m", distanceSystem->CurrentDistanceInt()));
}

void UISurvivalReplayGameController::ToggleCounters(bool isShown, bool isAnimation) {
    for (const auto& counter : {distanceTween, goldTween}) counter->Toggle(isShown, isAnimation);
}

void UISurvivalReplayGameController::HideControls(bool isAnimation) {
    UIReplayGameController::HideControls(isAnimation);
    ToggleCounters(false, isAnimation);
}

void UISurvivalReplayGameController::ShowControls(bool isAnimation) {
    UIReplayGameController::ShowControls(isAnimation);
    ToggleCounters(true, isAnimation);
}

}  // namespace battle_ui
