/*
 * Gives the player a few seconds to decide. Open() ties the result to the hiding of the dialog, so
 * a click and a timeout end in the same callback, which reads Success. The number and the ring run
 * side by side in real time, and StartTimer() resets both together.
 */
#include "battle_ui/controls/UISurvivalResurrectDialog.h"

#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/UIControlStack.h"

namespace battle_ui {

ENGINE_TYPE(UISurvivalResurrectDialog);

void UISurvivalResurrectDialog::Open(const engine::Event<bool>& resultCallback) {
    const auto fill = [&](UISurvivalResurrectDialog& dialog) {
        // The handler holds a copy of resultCallback, because it runs after Open() has returned.
        dialog.HideCompleteEvent.Add(
            &dialog, [&dialog, resultCallback](UIControl&) { resultCallback(dialog.Success); });
    };
    if (!ui::UIControlStack::GetActive()->Show<UISurvivalResurrectDialog>(
            ui::DialogMode::FullscreenTransparent, fill))
        resultCallback(false);
}

void UISurvivalResurrectDialog::OnStart() {
    priceText->SetText(networkBroker->GetResurrectPriceText());
    StartTimer();
}

void UISurvivalResurrectDialog::StartTimer() {
    StopTimer();
    countdown = engine::StartRoutine(*this, CountDown());
    ring = engine::TweenValue(this, 1, 0, SECONDS_DURATION, [this](float share) {
               circleProgress->SetFillAmount(share);
           }).SetEase(engine::Ease::Linear);
    ring.SetUnscaledTime();
}

void UISurvivalResurrectDialog::StopTimer() {
    countdown.Stop();
    ring.Kill();
}

engine::Routine UISurvivalResurrectDialog::CountDown() {
    // Shows 5, 4, 3, 2 and 1 for a second each, then hides the dialog as the ring runs empty.
    for (int32_t second = SECONDS_DURATION; second > 0; second--) {
        timeValue->SetText(std::to_string(second));
        co_await engine::RealSeconds(1);
    }
    Hide();
}

// The countdown waits for players who have left the app, so that they don't lose the run.
void UISurvivalResurrectDialog::OnAppPaused(bool paused) {
    // A player who returns gets the full time again, provided that the dialog still has the focus.
    if (paused)
        StopTimer();
    else if (IsFocus() && !IsHidden())
        StartTimer();
}

}  // namespace battle_ui
