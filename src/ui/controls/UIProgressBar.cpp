/*
 * Draws progress as a filled bar with a number, as a resized rectangle, or as a ring. In
 * UIProgressBar a change stores the goal, stops the running sequence, and then moves the filling
 * and the counter, either at once or through a new sequence. SetFill() records the drawn ratio in
 * oldRatio, from which the next animation starts and a redraw repeats the picture. ShowNumber()
 * listens to the counter and writes the label.
 */
#include "ui/controls/UIProgressBar.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/formatting/Utils.h"

namespace ui {

ENGINE_TYPE(UIProgressBar);
ENGINE_TYPE(UISimpleProgressBar);
ENGINE_TYPE(CircleProgress);

namespace {

// The line at the end of the filling is hidden above this ratio, and gets narrower below 1 - lineEdge.
constexpr float lineEdge = 0.992f;
constexpr float shortest = 0.35f, longest = 1;

float GetRatio(int64_t current, int64_t full) {
    // An empty range counts as complete, which also avoids a division by zero.
    if (full == 0) return 1;
    // Divides as doubles, since a float can't hold large 64-bit values exactly. 150 of 100 gives
    // 1, and -5 of 100 gives 0.
    return static_cast<float>(std::clamp(static_cast<double>(current) / static_cast<double>(full), 0.0, 1.0));
}

bool IsNear(float a, float b) {
    // The tolerance is relative to the larger value. Its floor keeps it above zero, so that two
    // zeros count as near.
    return std::abs(a - b) < 1e-6f * std::max({std::abs(a), std::abs(b), 1e-6f});
}

}  // namespace

void UIProgressBar::Init(int64_t currentValue, int64_t fullValue) {
    KillTween(false);
    UpdateProgressInstant(currentValue, fullValue, false);
}

void UIProgressBar::SetValue(int64_t currentValue, bool animated) {
    // Compares only the current value, so a new full value has to come through Init() or one of
    // the update methods.
    if (currentValue == CurrentValue) return;
    if (animated)
        UpdateProgress(currentValue, FullValue);
    else
        UpdateProgressInstant(currentValue, FullValue, true);
}

void UIProgressBar::UpdateProgressInstant(int64_t currentValue, int64_t fullValue, bool killTween) {
    SetGoal(currentValue, fullValue);
    // Has to come before SetFill(), because completing the old sequence draws its own end ratio.
    if (killTween) KillTween(true);
    SetFill(GetRatio(currentValue, fullValue));
    GetValueCounter().SetMaxValue(fullValue);
    GetValueCounter().SetValue(currentValue, false);
}

void UIProgressBar::UpdateProgress(int64_t currentValue, int64_t fullValue) {
    SetGoal(currentValue, fullValue);
    const float ratio = GetRatio(currentValue, fullValue);
    KillTween(true);  // completes the filling, and so sets oldRatio
    PlayProgress();

    // oldRatio is negative until something is drawn, so the first animation starts from empty.
    const float from = std::max(oldRatio, 0.0f);
    // Turns the drawn ratio back into a number on the new scale: 0.25 of 200 starts the counter at
    // 50.
    const double start = std::nearbyint(static_cast<double>(from) * static_cast<double>(fullValue));
    const float seconds =
        CalculateDuration(static_cast<float>(start), static_cast<float>(currentValue), fullValue);
    AnimationDuration = seconds;
    IntAnimatedCounter& counter = GetValueCounter();
    counter.SetMaxValue(fullValue);
    counter.SetValue(static_cast<int64_t>(start), false);

    const auto fill = [this](float value) { SetFill(value); };
    // The callback starts the number together with the filling, for the same number of seconds. It
    // reads CurrentValue when it runs, not when the sequence is built.
    progressSequence =
        engine::MakeSequence()
            .AppendCallback(this,
                            [this, seconds] { GetValueCounter().SetValue(CurrentValue, true, seconds); })
            .Append(engine::TweenValue(this, from, ratio, seconds, fill).SetEase(engine::Ease::Linear));
}

void UIProgressBar::SetGoal(int64_t currentValue, int64_t fullValue) {
    CurrentValue = currentValue;
    FullValue = fullValue;
}

void UIProgressBar::PlayProgress() {
    if (soundPlayer) soundPlayer->Play(clipProgress.Get());
}

// A change of 10 or more takes the longest time, whatever the maximum is. Below that the share of
// the maximum counts as seconds: 5 of 8 takes 0.625, while 5 of 100 is raised from 0.05 to 0.35.
float UIProgressBar::CalculateDuration(float oldValue, float toValue, int64_t maxValue) {
    const float change = std::abs(toValue - oldValue);
    if (change >= 10) return longest;
    if (maxValue == 0 || IsNear(change, 1)) return shortest;
    return std::clamp(change / static_cast<float>(maxValue), shortest, longest);
}

void UIProgressBar::OnDisabled() {
    // The number may still be changing when the filling is complete.
    const bool isCounted = !valueCounter || valueCounter->GetCurrentValue() == CurrentValue;
    // Read before KillTween(), which ends the sequence.
    const bool isFilled = !progressSequence.IsActive();
    KillTween(false);
    if (!isCounted || !isFilled) UpdateProgressInstant(CurrentValue, FullValue, false);
}

void UIProgressBar::SetFill(float ratio) {
    // Recorded even without an image, because UpdateProgress() starts from it.
    oldRatio = ratio;
    if (!image) return;
    image->SetFillAmount(ratio);
    if (lineImage) SetLine(ratio);
}

void UIProgressBar::SetLine(float ratio) {
    const glm::vec2 size = image->GetRect().GetSize();
    const bool isSeen = ratio <= lineEdge && size.x > 0;
    lineImage->GetSceneObject().SetActive(isSeen);
    if (!isSeen) return;
    // Undoes the narrowing of an earlier call, so that the width read below is the sprite's own
    // again.
    lineImage->SetNativeSize();
    engine::RectTransform& rect = lineImage->GetRect();
    float width = rect.GetSizeDelta().x;
    // Close to empty the width follows the ratio: at 0.004 the line has 0.4 of the sprite's width.
    if (ratio < 1 - lineEdge && lineImage->GetSprite())
        width = lineImage->GetSprite()->rect.width * ratio * 100;
    rect.SetAnchoredPosition({size.x * ratio, rect.GetAnchoredPosition().y});
    rect.SetSizeDelta({width, FindLineHeight(ratio, size)});
}

// Returns the height of the line at the end of the filling. In the bar's round ends it is lower.
float UIProgressBar::FindLineHeight(float ratio, const glm::vec2& size) const {
    constexpr float quarter = std::numbers::pi_v<float> / 2;
    const engine::Sprite* sprite = image->GetShownSprite();
    const glm::vec4 border = sprite ? sprite->border : glm::vec4(0);
    const float end = size.x * ratio;
    // The left end rises steeply at first: a quarter of the way into the border the root is 0.5,
    // and the sine gives about 0.71 of the full height.
    if (border.x > 0 && end <= border.x) return size.y * std::sin(std::sqrt(end / border.x) * quarter);
    if (border.z <= 0 || end <= size.x - border.z) return size.y;
    // Runs from 0 where the right border begins to 1 at the bar's end. Halfway in, the squared
    // 0.25 gives a cosine of about 0.92, so the height falls slowly at first.
    const float inCap = (end - (size.x - border.z)) / border.z;
    return size.y * std::cos(inCap * inCap * quarter);
}

void UIProgressBar::Redraw() {
    // Before the first SetFill() there is nothing to repeat, and the initial -1 must not reach the
    // image.
    if (oldRatio >= 0) SetFill(oldRatio);
}

IntAnimatedCounter& UIProgressBar::GetValueCounter() {
    if (!valueCounter) {
        valueCounter = &foundation::GetOrAddComponent<IntAnimatedCounter>(GetSceneObject());
        // Subscribed only on creation, so ShowNumber() isn't added twice and can use valueCounter
        // without a check.
        valueCounter->eventUpdate.Add<&UIProgressBar::ShowNumber>(this);
    }
    return *valueCounter;
}

void UIProgressBar::SetTextFormatFunction(std::function<std::string(int64_t, int64_t)> value) {
    textFormatFunction = std::move(value);
}

void UIProgressBar::SetText(const std::string& text) {
    if (label) label->SetText(text);
}

void UIProgressBar::ShowNumber() {
    constexpr int64_t longLimit = 100'000;
    const int64_t current = valueCounter->GetCurrentValue(), full = valueCounter->GetMaxValue();
    SetText(textFormatFunction ? textFormatFunction(current, full)
                               : fmt::format("{}/{}", foundation::Utils::FormatShortValue(current, longLimit),
                                             foundation::Utils::FormatShortValue(full, longLimit)));
}

void UISimpleProgressBar::SetValue(float to, bool isAnimation) {
    progress = to;
    UpdateProgress(isAnimation);
}

void UISimpleProgressBar::UpdateProgress(bool isAnimation) {
    tweenProgress.Kill();
    const int axis = type == Type::Horizontal ? 0 : 1;
    glm::vec2 size = GetRect().GetSizeDelta();
    // Only the chosen axis is scaled, and the other takes the bar's own size delta. A horizontal
    // bar 200 wide at 0.25 gives 50.
    size[axis] = GetRect().GetSize()[axis] * progress;
    if (isAnimation)
        tweenProgress = engine::TweenSizeDelta(valueRect, size, 0.07f);
    else
        valueRect->SetSizeDelta(size);
}

void UISimpleProgressBar::OnRectSizeChanged() {
    if (IsActive()) UpdateProgress(false);
}

void CircleProgress::SetValue(float value, bool animated) {
    // The goal is stored at once, so GetNormalizedValue() doesn't wait for the ring. The next turn
    // starts from this goal, even if the ring was stopped before it.
    const float last = std::exchange(progress, value);
    winding.Stop();
    if (animated && IsActive() && !IsNear(value, last))
        winding = engine::StartRoutine(*this, [this, last, value] { return Wind(last, value); });
    else
        mainImage->SetFillAmount(value);
}

engine::Routine CircleProgress::Wind(float from, float to) {
    constexpr float duration = 0.5f;
    // A lower goal lies one turn ahead: from 0.75 to 0.25 the value runs to 1.25, and 1.1 is drawn
    // as 0.1.
    const float end = to < from ? to + 1 : to;
    for (float passed = 0; passed < duration; passed += engine::Engine::Get().time.frame) {
        const float now = from + (end - from) * passed / duration;
        mainImage->SetFillAmount(now > 1 ? now - 1 : now);
        co_await engine::NextFrame();
    }
    // Inside the loop passed stays below duration, so the exact goal has to be set here.
    mainImage->SetFillAmount(to);
}

}  // namespace ui
