#pragma once

#include "engine/tweens/Sequence.h"
#include "ui/controls/LevelProgress.h"
#include "ui/controls/UIProgressBar.h"

namespace widgets {

// A progress bar that continues into the next level. Derived classes compose the animation. An inverse
// animation empties the bar.
class UIProgressBarWithLevel : public ui::UIProgressBar {
public:
    using Data = ui::LevelProgress;

    virtual void Animate(const Data& from, const Data& to, bool inverse);
    void KillTween(bool completed) override;

    // Raised when the bar begins a new level, with the number of that level.
    engine::Event<int32_t> EventLevelUp;
    engine::Event<> Completed;

    void OnDestroyed() override;

protected:
    static constexpr float DURATION_ANIMATION_FULL_CICLE = 1;  // seconds

    // AnimateIncrement() is for a change within a level. The others animate the old level to its end, the new
    // one from its start, and a whole level.
    engine::Sequence AnimateIncrement();
    engine::Sequence AnimateBegin(float duration, bool invert);
    engine::Sequence AnimateFinal(float duration, bool invert);
    engine::Sequence AnimateFullFill(float duration, bool invert);
    engine::Tween ActionEventLevelUp(int32_t level);
    // These two set the bar to the start or the end of a level, without animation.
    void SetZeroInstant(bool inverse);
    void SetFinalInstant(bool inverse);

    engine::Tween sequence;
    Data oldData, newData;

private:
    engine::Sequence AnimateFill(float from, float to, float duration, int64_t maximum, int64_t current);

    ENGINE_CLASS(UIProgressBarWithLevel, (ui::UIProgressBar))
};

}  // namespace widgets
