/*
 * Runs countdown labels and a clock hand from one shared tick. StartTick() starts the routine that
 * raises it, and enabled timers answer with UpdateText(). This compares the target with the
 * current time instead of counting down, so a timer that was disabled for a while is right again
 * once it is enabled. isActive separates a running countdown from a finished one.
 */
#include "ui/controls/UITimer.h"

#include <fmt/format.h>

#include <chrono>
#include <cmath>

#include "base/text/Words.h"
#include "engine/core/Log.h"
#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UITimer);
ENGINE_TYPE(UIWatchFace);

namespace {

using namespace std::chrono_literals;
using foundation::TimeSpan;
using foundation::Utils::TimeFormat;

// Decides whether SetText() leaves out the fixed digit width. 30 hours count as days for DayTime,
// but not for Hr72, which starts at 72.
bool HasDays(TimeSpan left, TimeFormat format) {
    if (format == TimeFormat::Hr72) return left >= 72h;
    return left >= 24h && (format == TimeFormat::DayTime || format == TimeFormat::DayTimeShort);
}

}  // namespace

void UITimer::StartTick() {
    // Remembers the host rather than a flag, so that the tick is started again if the host has
    // been replaced.
    static engine::Ref<engine::Component> ticking;
    engine::Component& host = engine::Routines::Get().GetHost();
    if (ticking == &host) return;
    ticking = &host;
    engine::StartRoutine(host, []() -> engine::Routine {
        while (true) {
            co_await engine::RealSeconds(1);
            Tick.RaiseGuarded();
        }
    });
}

void UITimer::OnEnabled() {
    // Only subscribes; the tick itself is started by SetTargetTime().
    Tick.Add<&UITimer::OnTick>(this);
    UpdateText(false);
}

void UITimer::OnDisabled() { Tick.Remove<&UITimer::OnTick>(this); }

void UITimer::SetTargetTime(base::DateTime value, bool animated) {
    targetTime = value;
    StartTick();
    UpdateText(animated);
}

void UITimer::UpdateText(bool animated) {
    const TimeSpan left = targetTime - foundation::Now();
    // Rounds down, so 0.4 seconds left give 0 and the time is up.
    const int64_t seconds = std::chrono::floor<std::chrono::seconds>(left).count();
    if (seconds > 0) {
        Updated(seconds);
        isActive = true;
        SetVisible(true, animated);
        SetText(foundation::Utils::FormatTimeRemaining(targetTime, format), HasDays(left, format));
    } else if (std::exchange(isActive, false)) {
        // The check has already cleared isActive, so the end is reported once, and a handler of
        // Completed can set a new target time. The flag starts as true, so a target that is
        // already past is reported at the first update.
        TimeOut(seconds, animated);
        Completed();
    }
}

void UITimer::TimeOut(int64_t secondDelta, bool animated) {
    Updated(secondDelta);
    SetVisible(false, animated);
    SetText(foundation::Utils::FormatTimeSimple({}, format), false);
}

void UITimer::SetCustomText(std::string value) {
    customText = std::move(value);
    const TimeSpan left = targetTime - foundation::Now();
    // The same limit as in UpdateText(): less than a whole second counts as none.
    if (left < 1s)
        SetText(foundation::Utils::FormatTimeSimple({}, format), false);
    else
        SetText(foundation::Utils::FormatTimeRemaining(targetTime, format), HasDays(left, format));
}

void UITimer::SetText(std::string time, bool isDayTime) {
    if (!isDayTime && isMonoSpace && timerLabel->IsRichText()) {
        // Digits get the same width, so that the text doesn't jitter. Colons keep their own.
        const std::string begin = fmt::format("<mspace={:.2f}em>", space);
        // Closes the tag before each colon and opens it again after it, so "05:30" becomes two
        // monospaced parts.
        base::ReplaceAll(time, ":", "</mspace>:" + begin);
        time = begin + time + "</mspace>";
    }
    // Comes after the monospacing, so that digits in the custom text itself keep their width.
    if (!customText.empty()) {
        std::string text = customText;
        base::ReplaceAll(text, "{time}", time);
        time = std::move(text);
    }
    timerLabel->SetText(std::move(time));
}

void UITimer::SetVisible(bool value, bool animated) {
    // While the object is inactive isVisible stays as it was, so a later call can still make the
    // change.
    if (!autoHide || isVisible == value || !GetSceneObject().IsActiveInHierarchy()) return;
    isVisible = value;
    tween.Kill();
    const float end = value ? 1 : 0;
    constexpr float seconds = 0.25f;
    tween = canvasGroupOwner ? engine::TweenAlpha(canvasGroupOwner, end, seconds)
                             : engine::TweenAlpha(engine::Ref<engine::Graphic>(timerLabel), end, seconds);
    if (!animated) tween.Complete();
}

void UITimer::SetColor(const engine::Color& color) {
    // SetVisible() may be fading the label, so its alpha is left alone.
    timerLabel->engine::Graphic::SetColor({color.r, color.g, color.b, timerLabel->GetAlpha()});
}

void UIWatchFace::OnEnabled() {
    if (sequence.IsActive()) return;
    // If the hand was stopped during a turn, completes that turn.
    const float angle = engine::GetAngles(arrow->GetLocalRotation()).z;
    // Adding 360 keeps the remainder positive. A hand at -60 gives 30, and turning it back by 30
    // leaves it at -90.
    const float past = std::fmod(angle + 360, 90.0f);
    arrow->SetLocalRotation(arrow->GetLocalRotation() * engine::RotationFromAngles({0, 0, -past}));
    UITimer::Tick.Add<&UIWatchFace::Begin>(this);
}

void UIWatchFace::Begin() {
    // One tick is enough to get in step; from then on the sequence repeats by itself.
    UITimer::Tick.Remove<&UIWatchFace::Begin>(this);
    constexpr float turn = 0.2f;
    // The pause fills up the period: with a time of 1, the turn takes 0.2 seconds and the pause
    // 0.8. Incremental loops add up, so the hand goes on instead of jumping back.
    sequence = engine::MakeSequence()
                   .Append(engine::TweenTurn(arrow, {0, 0, -90}, turn))
                   .AppendInterval(static_cast<float>(time) - turn)
                   .SetLoops(-1, engine::LoopType::Incremental);
}

void UIWatchFace::OnDisabled() {
    // Needed if the hand is disabled before its first tick.
    UITimer::Tick.Remove<&UIWatchFace::Begin>(this);
    sequence.Kill(true);
}

}  // namespace ui
