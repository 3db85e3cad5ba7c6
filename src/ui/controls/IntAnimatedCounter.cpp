#include "ui/controls/IntAnimatedCounter.h"

#include <algorithm>
#include <cmath>

#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(IntAnimatedCounter);

namespace {

constexpr float stepTime = 1.0f / 15;
constexpr float scaleTime = 0.0875f;
constexpr float scaleFactor = 1.05f;

// Returns |to - from| without overflow for any two values.
uint64_t GetDistance(int64_t from, int64_t to) {
    return from < to ? static_cast<uint64_t>(to) - from : static_cast<uint64_t>(from) - to;
}

uint64_t FindStep(uint64_t distance, float duration, float stepDuration) {
    if (stepDuration >= duration) return distance;
    const float step = std::nearbyint(stepDuration * static_cast<float>(distance) / duration);
    return std::clamp(static_cast<uint64_t>(step), uint64_t(1), std::max(distance, uint64_t(1)));
}

}  // namespace

void IntAnimatedCounter::SetValue(int64_t value, bool animate, float duration,
                                  std::optional<float> stepDuration) {
    Start(targetValue, value, animate, duration, stepDuration);
}

void IntAnimatedCounter::SetCorrectValue(int64_t value, bool animate, float duration,
                                         std::optional<float> stepDuration) {
    Start(currentValue, value, animate, duration, stepDuration);
}

void IntAnimatedCounter::Start(int64_t from, int64_t value, bool animate, float duration,
                               std::optional<float> stepDuration) {
    StopPulse(true);
    // Completing the pulse raises eventCompleted. If a handler has started another count, stop that, too.
    StopCounting();
    StopPulse(false);
    if (!animate || !GetSceneObject().IsActiveInHierarchy()) {
        Show(value);
        eventCompleted(*this, false);
        return;
    }
    currentValue = from;
    targetValue = value;
    eventUpdate();
    const uint64_t step = FindStep(GetDistance(from, value), duration, stepDuration.value_or(stepTime));
    isCounting = true;
    StartPulse();
    engine::StartRoutine(*this, [this, step] { return Count(step, counts); });
}

void IntAnimatedCounter::Show(int64_t value) {
    targetValue = currentValue = value;
    eventUpdate();
}

engine::Routine IntAnimatedCounter::Count(uint64_t step, uint32_t number) {
    while (currentValue != targetValue) {
        Advance(step);
        co_await engine::Seconds(stepTime);
        if (number != counts) co_return;
    }
    isCounting = false;
    eventUpdate();
    if (number == counts) Settle();
}

void IntAnimatedCounter::Advance(uint64_t step) {
    const bool isRising = currentValue < targetValue;
    const uint64_t way = std::min(step, GetDistance(currentValue, targetValue));
    currentValue = static_cast<int64_t>(static_cast<uint64_t>(currentValue) + (isRising ? way : -way));
    if ((isRising || isPlaySoundDecrease) && soundPlayer) soundPlayer->Play(recountClip.Get());
    eventUpdate();
}

void IntAnimatedCounter::StartPulse() {
    if (scaleRect)
        tweener = engine::TweenScale(scaleRect, scaleFactor, scaleTime)
                      .SetLoops(-1, engine::LoopType::BackAndForth);
}

void IntAnimatedCounter::Settle() {
    tweener.Kill();
    if (!scaleRect) {
        eventCompleted(*this, true);
        return;
    }
    tweener = engine::TweenScale(scaleRect, 1, scaleTime).OnComplete(this, [this] {
        tweener = {};
        eventCompleted(*this, true);
    });
}

void IntAnimatedCounter::StopPulse(bool complete) {
    std::exchange(tweener, {}).Kill(complete);
    if (scaleRect) scaleRect->SetLocalScale(glm::vec3(1));
}

void IntAnimatedCounter::StopCounting() {
    ++counts;
    isCounting = false;
}

void IntAnimatedCounter::SetOneStepValue(int64_t value) {
    if (isCounting) StopPulse(false);
    StopCounting();
    Show(value);
    eventCompleted(*this, false);
    if (!scaleRect || sequence.IsActive()) return;
    sequence = engine::MakeSequence()
                   .Append(engine::TweenScale(scaleRect, scaleFactor, scaleTime))
                   .Append(engine::TweenScale(scaleRect, 1, scaleTime));
}

void IntAnimatedCounter::Complete() {
    StopCounting();
    Show(targetValue);
    if (tweener.IsActive())
        StopPulse(true);
    else
        eventCompleted(*this, false);
}

void IntAnimatedCounter::OnEnabled() {
    // Shows the target of a count that OnDisabled() has stopped, unless a new count is running already.
    if (!isCounting && currentValue != targetValue) Show(targetValue);
}

void IntAnimatedCounter::OnDisabled() {
    const bool wasCounting = isCounting;
    StopCounting();
    StopPulse(false);
    sequence.Kill();
    if (wasCounting) eventCompleted(*this, true);
}

}  // namespace ui
