/*
 * Counts down to the next fight and then starts it. The stored event doubles as the running flag:
 * Begin() sets it, Stop() clears it, and OnUpdate() does nothing without it. The end of the time
 * and a tap take the same path through OnAutoFightTimerClick().
 */
#include "meta/rewards/AutoFightPanel.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/Engine.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "ui/controls/NameValidators.h"
#include "ui/controls/TweenExtensions.h"

namespace meta {

ENGINE_TYPE(AutoFightPanel);

void AutoFightPanel::Begin(engine::Event<> fight) {
    if (beginFight) return;
    beginFight = std::move(fight);
    secondsLeft = static_cast<float>(autoFightTimerSeconds);
    isPaused = false;
    ui::TweenShow(*autoFightPanelTween, false, true);
}

void AutoFightPanel::Stop() {
    if (!beginFight) return;
    beginFight.Clear();
    ui::TweenHide(*autoFightPanelTween, false, true, false);
}

void AutoFightPanel::OnFocusChanged(bool isActiveFocus) {
    isPaused = !isActiveFocus;
    secondsLeft = static_cast<float>(autoFightTimerSeconds);
}

void AutoFightPanel::OnAutoFightTimerClick() {
    // Copied because Stop() clears the field. The fight is called last, when the panel is already
    // free for another Begin().
    const engine::Event<> fight = beginFight;
    Stop();
    fight();
}

void AutoFightPanel::OnUpdate() {
    if (!beginFight || isPaused) return;
    const engine::Engine& engine = engine::Engine::Get();
    // The last second is shown as 0.
    const int seconds = static_cast<int>(std::ceil(secondsLeft)) - 1;
    const std::string caption = foundation::Terms::Say("ARENA/NEXT_FIGHT_AFTER");
    autoFightPanelText->SetText(fmt::format("{}\n{}", ui::ToUpperCase(caption), std::max(seconds, 0)));
    // Unscaled time keeps the countdown independent of the game's speed.
    secondsLeft -= engine.time.unscaledFrame;
    if (secondsLeft <= 0) OnAutoFightTimerClick();
}

}  // namespace meta
