/*
 * Counts down by the frame time, writes the label and tells listeners about each new value. Init
 * sets the start value, and OnUpdate does the rest until the time drops below zero.
 */
#include "battle_ui/notices/UIMilisecondsTimer.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/Engine.h"
#include "engine/Time.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UIMilisecondsTimer);

void UIMilisecondsTimer::Init(float seconds) {
    foundation::ObjectExtensions::Inject(*this);
    UpdateTime(seconds);
}

void UIMilisecondsTimer::UpdateTime(float seconds) {
    currentTime = seconds;
    // 75.5 seconds give 7550 hundredths and the label "15:50", as whole minutes are cut off.
    // Negative time shows as zero, but Updated receives the raw value.
    const int hundredths = static_cast<int>(std::max(seconds, 0.0f) * 100);
    timerLabel->SetText(fmt::format("{:02}:{:02}", hundredths / 100 % 60, hundredths % 100));
    Updated(seconds);
}

void UIMilisecondsTimer::OnUpdate() {
    // The game is injected in Init, so nothing is counted before that.
    if (!game || game->IsPaused()) return;
    UpdateTime(currentTime - engine::Engine::Get().time.frame);
    // Exactly 0 still waits for another frame, so Completed receives a negative value.
    if (currentTime >= 0) return;
    Completed(currentTime);
    GetSceneObject().SetActive(false);
}

}  // namespace battle_ui
