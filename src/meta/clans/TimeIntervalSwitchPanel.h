/*
 * Offers four periods on a slider, remembers the chosen one and tells listeners when it changes
 * through the slider.
 */
#pragma once

#include "ui/controls/UIControl.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

// Selects the period for which a list shows the members' contributions.
class TimeIntervalSwitchPanel : public ui::UIControl {
public:
    // The order matters: values are cast to and from slider positions, so Yesterday is position 1.
    enum class TimeInterval { Today, Yesterday, Average, DayTotal };
    BOOST_DESCRIBE_NESTED_ENUM(TimeInterval, Today, Yesterday, Average, DayTotal)

    TimeInterval GetInterval() const { return interval; }
    void SetInterval(TimeInterval value);

    // Not raised by SetInterval().
    engine::Event<TimeInterval> onValueChanged;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void ShowInterval();
    void HandleSlider(int index);

    engine::Ref<ui::UIToggleSlider> uiToggleSlider;
    TimeInterval interval{};

    ENGINE_CLASS(TimeIntervalSwitchPanel, (ui::UIControl), (uiToggleSlider, interval))
};

}  // namespace meta
