#pragma once

#include <string>

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "foundation/formatting/Utils.h"

namespace ui {

// Shows the time that is left until a moment. One tick in each real second serves all timers, also while the
// game stands still.
class UITimer : public engine::Component {
public:
    static inline engine::Event<> Tick;
    // The first user of the tick starts it.
    static void StartTick();

    // The time is up; told once for each target.
    engine::Event<> Completed;
    // The seconds that are left.
    engine::Event<int64_t> Updated;

    base::DateTime GetTargetTime() const { return targetTime; }
    void SetTargetTime(base::DateTime value, bool animated = true);
    // Around the time, which takes the place of "{time}" in it.
    void SetCustomText(std::string value);
    // Shows that the time is up.
    void TimeOut(int64_t secondDelta, bool animated);
    // But for its opacity.
    void SetColor(const engine::Color& color);

    engine::Text& GetLabel() const { return *timerLabel; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { tween.Kill(); }

private:
    void OnTick() { UpdateText(true); }
    void UpdateText(bool animated);
    // The text, and whether it is written with days.
    void SetText(std::string time, bool isDayTime);
    void SetVisible(bool value, bool animated);

    engine::Ref<engine::Text> timerLabel;
    engine::Ref<engine::CanvasGroup> canvasGroupOwner;  // fades in place of the label
    foundation::Utils::TimeFormat format = foundation::Utils::TimeFormat::DayTime;
    bool autoHide = false;  // while no time is left
    bool isMonoSpace = true;
    float space = 0.55f;  // of a digit, in em
    base::DateTime targetTime = base::MinDateTime;
    std::string customText;
    engine::Tween tween;
    bool isActive = true;  // the end hasn't been told yet
    bool isVisible = true;

    ENGINE_CLASS(UITimer, (engine::Component),
                 (timerLabel, canvasGroupOwner, format, autoHide, isMonoSpace, space, SetCustomText))
};

// A clock's hand that turns a quarter in step with all timers.
class UIWatchFace : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Begin();

    engine::Ref<engine::RectTransform> arrow;
    int time = 1;  // seconds from turn to turn
    engine::Tween sequence;

    ENGINE_CLASS(UIWatchFace, (engine::Component), (arrow, time))
};

}  // namespace ui
