#pragma once

#include <optional>

#include "engine/canvas/RectTransform.h"
#include "engine/routines/Routine.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/UISoundPlayer.h"

namespace ui {

// Counts to a new value in steps that can be seen, 15 a second, ticking and pulsing meanwhile. Its owner
// shows the number.
class IntAnimatedCounter : public engine::Component {
public:
    static constexpr float animationTime = 1;

    // The shown value has changed or is told again.
    engine::Event<> eventUpdate;
    // A count has ended; the flag is false for a value that was set at once.
    engine::Event<IntAnimatedCounter&, bool> eventCompleted;

    // Counts from the last target on. A shorter step, in seconds, only makes the steps smaller.
    void SetValue(int64_t value, bool animate, float duration = animationTime,
                  std::optional<float> stepDuration = {});
    // The same from the value that is shown.
    void SetCorrectValue(int64_t value, bool animate, float duration = animationTime,
                         std::optional<float> stepDuration = {});
    // At once, with a single pulse.
    void SetOneStepValue(int64_t value);
    // Ends the count at its target.
    void Complete();

    int64_t GetCurrentValue() const { return currentValue; }
    int64_t GetTargetValue() const { return targetValue; }
    bool IsCounting() const { return isCounting; }
    // For the owner alone.
    int64_t GetMaxValue() const { return maxValue; }
    void SetMaxValue(int64_t value) { maxValue = value; }

    // A count that was cut short is over when it is seen again.
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Start(int64_t from, int64_t value, bool animate, float duration, std::optional<float> stepDuration);
    void Show(int64_t value);
    engine::Routine Count(uint64_t step, uint32_t number);
    void Advance(uint64_t step);
    void StopCounting();
    void StartPulse();
    // The scale is as before then.
    void StopPulse(bool complete);
    void Settle();

    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> recountClip;
    engine::Ref<engine::RectTransform> scaleRect;
    bool isPlaySoundDecrease = false;
    int64_t targetValue = 0, currentValue = 0, maxValue = 0;
    engine::Tween tweener, sequence;
    bool isCounting = false;
    uint32_t counts = 0;  // each count ends when another one begins or it is stopped

    ENGINE_CLASS(IntAnimatedCounter, (engine::Component),
                 (soundPlayer, recountClip, scaleRect, isPlaySoundDecrease))
};

}  // namespace ui
