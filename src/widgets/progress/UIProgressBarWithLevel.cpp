/*
 * Supplies the parts from which derived classes build an animation across levels. Animate() stops
 * what is running and stores the old and the new data. The other methods read these two when they
 * are called, so Animate() has to come first. The animated parts all go through AnimateFill(),
 * which announces the goal and then moves the fill evenly.
 */
#include "widgets/progress/UIProgressBarWithLevel.h"

#include <cmath>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(UIProgressBarWithLevel);

void UIProgressBarWithLevel::Animate(const Data& from, const Data& to, bool /*inverse*/) {
    PlayProgress();
    // Callbacks of an earlier sequence would read the new data from here on, so it is stopped
    // first.
    KillTween(false);
    oldData = from;
    newData = to;
}

engine::Sequence UIProgressBarWithLevel::AnimateFill(float from, float to, float duration, int64_t maximum,
                                                     int64_t current) {
    // Goal and counter are set in a callback because several fills can be chained. If they were
    // set while the chain is built, the last part would overwrite the numbers of the first before
    // that one has played.
    return engine::MakeSequence()
        .AppendCallback(this,
                        [this, duration, maximum, current] {
                            SetGoal(current, maximum);
                            GetValueCounter().SetMaxValue(maximum);
                            GetValueCounter().SetValue(current, true, duration);
                        })
        .Append(engine::TweenValue(this, from, to, duration, [this](float ratio) {
                    SetFill(ratio);
                }).SetEase(engine::Ease::Linear));
}

engine::Sequence UIProgressBarWithLevel::AnimateIncrement() {
    const float duration = CalculateDuration(static_cast<float>(oldData.Value),
                                             static_cast<float>(newData.Value), newData.MaxValue);
    return AnimateFill(oldData.GetNormalize(), newData.GetNormalize(), duration, newData.MaxValue,
                       newData.Value);
}

engine::Sequence UIProgressBarWithLevel::AnimateBegin(float duration, bool invert) {
    const float from = oldData.GetNormalize(), to = invert ? 0 : 1;
    // The duration is meant for a whole bar and shrinks with the way that is left: from 0.75 to 1
    // with a duration of 1 takes 0.25 seconds.
    return AnimateFill(from, to, std::abs(to - from) * duration, oldData.MaxValue,
                       invert ? 0 : oldData.MaxValue);
}

engine::Sequence UIProgressBarWithLevel::AnimateFinal(float duration, bool invert) {
    const float from = invert ? 1 : 0, to = newData.GetNormalize();
    return AnimateFill(from, to, std::abs(to - from) * duration, newData.MaxValue, newData.Value);
}

engine::Sequence UIProgressBarWithLevel::AnimateFullFill(float duration, bool invert) {
    return AnimateFill(invert ? 1 : 0, invert ? 0 : 1, duration, newData.MaxValue,
                       invert ? 0 : newData.MaxValue);
}

engine::Tween UIProgressBarWithLevel::ActionEventLevelUp(int32_t level) {
    // Wrapped in a callback, so that the event is raised when the chain reaches this point, not
    // when it is built.
    return engine::MakeSequence().AppendCallback(this, [this, level] { EventLevelUp(level); });
}

// An inverse level starts full and ends empty, so the two instant methods swap 0 and the maximum.
void UIProgressBarWithLevel::SetZeroInstant(bool inverse) {
    UpdateProgressInstant(inverse ? newData.MaxValue : 0, newData.MaxValue, false);
}

void UIProgressBarWithLevel::SetFinalInstant(bool inverse) {
    UpdateProgressInstant(inverse ? 0 : newData.MaxValue, newData.MaxValue, false);
}

void UIProgressBarWithLevel::KillTween(bool completed) {
    UIProgressBar::KillTween(completed);
    // The member is emptied before the kill, so code that runs during it finds no sequence here.
    std::exchange(sequence, {}).Kill();
}

void UIProgressBarWithLevel::OnDestroyed() {
    sequence.Kill();
    EventLevelUp.Clear();
    Completed.Clear();
}

}  // namespace widgets
