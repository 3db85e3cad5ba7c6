#pragma once

#include <string>

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "foundation/formatting/Utils.h"

namespace ui {

// A countdown to a target time. One tick per real second updates all timers, even while the game is paused.
class UITimer : public engine::Component {
public:
    static inline engine::Event<> Tick;
    // Starts the tick unless it is running already.
    static void StartTick();

    // Raised once when the target time is reached.
    engine::Event<> Completed;
    // Raised with the remaining seconds.
    engine::Event<int64_t> Updated;

    base::DateTime GetTargetTime() const { return targetTime; }
    void SetTargetTime(base::DateTime value, bool animated = true);
    // Sets a text in which "{time}" is replaced by the remaining time.
    void SetCustomText(std::string value);
    // Shows that the time is up.
    void TimeOut(int64_t secondDelta, bool animated);
    // Sets the color of the label, but keeps its opacity.
    void SetColor(const engine::Color& color);

    engine::Text& GetLabel() const { return *timerLabel; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { tween.Kill(); }

private:
    void OnTick() { UpdateText(true); }
    void UpdateText(bool animated);
    // isDayTime is set for a time with days, which isn't monospaced.
    void SetText(std::string time, bool isDayTime);
    void SetVisible(bool value, bool animated);

    engine::Ref<engine::Text> timerLabel;
    engine::Ref<engine::CanvasGroup> canvasGroupOwner;  // optional; autoHide fades it instead of the label
    foundation::Utils::TimeFormat format = foundation::Utils::TimeFormat::DayTime;
    bool autoHide = false;  // hides the label while no time is left
    bool isMonoSpace = true;
    float space = 0.55f;  // width of a digit, in em
    base::DateTime targetTime = base::MinDateTime;
    std::string customText;
    engine::Tween tween;
    bool isActive = true;  // false once Completed has been raised
    bool isVisible = true;

    ENGINE_CLASS(UITimer, (engine::Component),
                 (timerLabel, canvasGroupOwner, format, autoHide, isMonoSpace, space, SetCustomText))
};

// A clock hand that makes quarter turns in step with all timers.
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
