#pragma once

#include <optional>

#include "engine/canvas/RectTransform.h"
#include "engine/routines/Routine.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/UISoundPlayer.h"

namespace ui {

// Animates a number: counts to the new value in 15 steps a second, with a pulse, and a sound at each step.
// Handlers of eventUpdate display the number.
class IntAnimatedCounter : public engine::Component {
public:
    static constexpr float animationTime = 1;

    // Raised when GetCurrentValue() has to be displayed again, even if it hasn't changed.
    engine::Event<> eventUpdate;
    // Raised at the end of a count. The flag is false for a value that was set without counting.
    engine::Event<IntAnimatedCounter&, bool> eventCompleted;

    // Counts from the previous target. A longer stepDuration, in seconds, makes the steps larger, not slower.
    void SetValue(int64_t value, bool animate, float duration = animationTime,
                  std::optional<float> stepDuration = {});
    // Like SetValue(), but counts from the value that is shown.
    void SetCorrectValue(int64_t value, bool animate, float duration = animationTime,
                         std::optional<float> stepDuration = {});
    // Sets the value without counting, with a single pulse.
    void SetOneStepValue(int64_t value);
    // Jumps to the target of a running count.
    void Complete();

    int64_t GetCurrentValue() const { return currentValue; }
    int64_t GetTargetValue() const { return targetValue; }
    bool IsCounting() const { return isCounting; }
    // The maximum is only stored, for texts such as "5/10".
    int64_t GetMaxValue() const { return maxValue; }
    void SetMaxValue(int64_t value) { maxValue = value; }

    // OnDisabled() stops a running count, and OnEnabled() then shows its target.
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Start(int64_t from, int64_t value, bool animate, float duration, std::optional<float> stepDuration);
    void Show(int64_t value);
    engine::Routine Count(uint64_t step, uint32_t number);
    void Advance(uint64_t step);
    void StopCounting();
    void StartPulse();
    // Stops the pulse and resets the scale.
    void StopPulse(bool complete);
    void Settle();

    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> recountClip;
    engine::Ref<engine::RectTransform> scaleRect;
    bool isPlaySoundDecrease = false;
    int64_t targetValue = 0, currentValue = 0, maxValue = 0;
    engine::Tween tweener, sequence;
    bool isCounting = false;
    uint32_t counts = 0;  // incremented to stop the running count

    ENGINE_CLASS(IntAnimatedCounter, (engine::Component),
                 (soundPlayer, recountClip, scaleRect, isPlaySoundDecrease))
};

}  // namespace ui
