/*
 * Turns the selected index into a time scale for the battle. SetSpeed() clamps the index, updates
 * the label, passes the rate to TimeScaleSystem and raises SpeedChanged last, so that listeners
 * read the final state. Pausing or finishing only runs Apply() again and leaves the index alone,
 * so the selected speed returns when the battle resumes.
 */
#include "battle_ui/controls/UIReplayControl.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UIReplayControl);

void UIReplayControl::Prepare() {
    // Inject() fills game, so a second call stops here instead of adding the handlers twice.
    if (game) return;
    foundation::ObjectExtensions::Inject(*this);
    timeScaleSystem = game->GetSystem<presentation::TimeScaleSystem>();
    isPaused = game->IsPaused();
    globalEvents->GamePaused.Add<&UIReplayControl::GamePaused>(this);
    globalEvents->GameComplete.Add<&UIReplayControl::Apply>(this);
}

int UIReplayControl::GetSpeedCount() const {
    if (networkBroker->IsEditor()) return editorSpeeds;
    return networkBroker->IsAdmin() || networkBroker->IsAdsFree() ? userWithoutAdsSpeeds : userSpeeds;
}

void UIReplayControl::SetSpeed(int value) {
    speed = std::clamp(value, 0, GetSpeedCount() - 1);
    ShowSpeed();
    Apply();
    SpeedChanged();
}

void UIReplayControl::ShowSpeed() { speedButtonText->SetText(speeds[speed].label); }

void UIReplayControl::Apply() {
    const bool isRunning = !isPaused && !game->IsComplete();
    timeScaleSystem->SetTimeScale(speeds[isRunning ? speed : normalSpeed].rate);
}

void UIReplayControl::SetDefaultSpeed(bool isLocked) {
    Prepare();
    SetSpeed(normalSpeed);
    // The lock only stops ClickChangeSpeed(). SetSpeed() still works from code.
    lockControl = isLocked;
}

void UIReplayControl::RecoverSpeed() {
    if (!isReplayControl) SetSpeed(settingsBroker->RecoverSpeed(*game));
}

// With three speeds, index 2 (X2) is followed by index 0 (1/2).
void UIReplayControl::ChangeSpeed() { SetSpeed(speed + 1 < GetSpeedCount() ? speed + 1 : 0); }

void UIReplayControl::ClickChangeSpeed() {
    if (game->IsComplete() || lockControl) return;
    ChangeSpeed();
    SaveSpeedChanging();
}

void UIReplayControl::GamePaused(bool paused) {
    isPaused = paused;
    Apply();
}

}  // namespace battle_ui
