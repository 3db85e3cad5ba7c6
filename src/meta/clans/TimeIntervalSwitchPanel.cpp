/*
 * Keeps a slider and the chosen interval in step, and reports changes that come from the slider.
 */
#include "meta/clans/TimeIntervalSwitchPanel.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(TimeIntervalSwitchPanel);

void TimeIntervalSwitchPanel::OnCreated() {
    UIControl::OnCreated();
    // Comes before the handler is attached, so setting the initial position can't reach
    // HandleSlider().
    ShowInterval();
    uiToggleSlider->OnValueChanged.Add<&TimeIntervalSwitchPanel::HandleSlider>(this);
}

void TimeIntervalSwitchPanel::OnDestroyed() {
    if (uiToggleSlider) uiToggleSlider->OnValueChanged.Remove<&TimeIntervalSwitchPanel::HandleSlider>(this);
    UIControl::OnDestroyed();
}

void TimeIntervalSwitchPanel::SetInterval(TimeInterval value) {
    interval = value;
    if (IsActive()) ShowInterval();
}

void TimeIntervalSwitchPanel::ShowInterval() {
    uiToggleSlider->SetSlider(static_cast<int>(interval), false, false);
}

void TimeIntervalSwitchPanel::HandleSlider(int index) {
    const auto value = static_cast<TimeInterval>(index);
    // SetInterval() stores its value before moving the slider, so an echo of that move ends here.
    if (value == interval) return;
    interval = value;
    onValueChanged(value);
}

}  // namespace meta
