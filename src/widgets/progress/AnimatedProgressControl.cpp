/*
 * Moves a bar and a number from a previous distance to the current one, measured against a record
 * that stands for a full bar. UpdateData() reads the three public distances, and each step of its
 * tween writes number and bar together. ShowDistance() then writes the exact final state, with or
 * without an animation before it.
 */
#include "widgets/progress/AnimatedProgressControl.h"

#include <algorithm>
#include <cmath>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/LevelProgress.h"

namespace widgets {

ENGINE_TYPE(AnimatedProgressControl);

float AnimatedProgressControl::GetProgress(float value) const {
    // A record of 0 can't be a divisor, so ui::GetShare() decides this case.
    if (maxDistance == 0) return ui::GetShare(static_cast<int64_t>(value), 0);
    const auto longest = static_cast<float>(maxDistance);
    // With a record of 5000, a distance of 1250 gives 0.25, and 6000 is limited to 1.
    return std::clamp(value, 0.0f, longest) / longest;
}

void AnimatedProgressControl::UpdateData(bool animated, bool interruptAnimation) {
    recordText->SetText(std::to_string(maxDistance));
    floatTextObject->SetActive(currDistance != maxDistance);
    // The running animation keeps the start and end it was built with. New distances reach it when
    // ShowDistance() reads currDistance at its end.
    if (progressAnimation.IsActive() && !interruptAnimation) return;
    progressAnimation.Kill();
    if (!animated) return ShowDistance();

    constexpr float wait = 0.4f, DURATION = 1.2f;
    const auto from = static_cast<float>(prevDistance), to = static_cast<float>(currDistance);
    floatText->SetText(std::to_string(prevDistance));
    const auto show = [this](float distance) {
        floatText->SetText(std::to_string(std::lround(distance)));
        progressBar->SetProgress(GetProgress(distance));
    };
    progressAnimation =
        engine::MakeSequence()
            .AppendInterval(wait)
            .Join(engine::TweenValue(this, from, to, DURATION, show).SetEase(engine::Ease::Linear))
            .SetEase(engine::Ease::InQuart)
            .OnComplete(this, [this] { ShowDistance(); });
}

void AnimatedProgressControl::ShowDistance() {
    progressAnimation = {};
    progressBar->SetProgress(GetProgress(static_cast<float>(currDistance)));
    floatText->SetText(std::to_string(currDistance));
}

}  // namespace widgets
