#pragma once

#include <functional>
#include <limits>
#include <string>

#include "engine/text/Text.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/graphics/SlicedFilledImage.h"

namespace ui {

// A progress bar: a filling with a bright line at its end, and an animated number.
class UIProgressBar : public engine::RectComponent {
public:
    // Sets both values without an animation.
    void Init(int64_t currentValue, int64_t fullValue);
    void SetValue(int64_t currentValue, bool animated);
    void UpdateProgress(int64_t currentValue, int64_t fullValue);
    void UpdateProgressInstant(int64_t currentValue, int64_t fullValue, bool killTween);
    // These two change only the filling, not the number.
    void SetFakeFullState() { SetFill(1); }
    void SetFakeEmptyState() { SetFill(0); }

    // The function receives the current and the full value.
    void SetTextFormatFunction(std::function<std::string(int64_t, int64_t)> value);
    void SetText(const std::string& text);
    void SetTextByValue() { SetText(std::to_string(CurrentValue)); }
    engine::Text* GetLabel() const { return label.Get(); }

    IntAnimatedCounter& GetValueCounter();
    int64_t GetCurrentValue() const { return CurrentValue; }
    int64_t GetFullValue() const { return FullValue; }
    // The duration of the last animated change, in seconds.
    float GetAnimationDuration() const { return AnimationDuration; }

    virtual void KillTween(bool completed) { progressSequence.Kill(completed); }

    void OnStart() override { Redraw(); }
    // Completes a running change.
    void OnDisabled() override;
    void OnRectSizeChanged() override { Redraw(); }

protected:
    void SetFill(float ratio);
    // Sets the values without showing them, for derived classes that run their own animation.
    void SetGoal(int64_t currentValue, int64_t fullValue);
    void PlayProgress();
    // Returns a shorter duration for a small change.
    static float CalculateDuration(float oldValue, float toValue, int64_t maxValue);

private:
    void SetLine(float ratio);
    float FindLineHeight(float ratio, const glm::vec2& size) const;
    void Redraw();
    void ShowNumber();

    engine::Ref<engine::Text> label;
    engine::Ref<SlicedFilledImage> image;
    engine::Ref<engine::Image> lineImage;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> clipProgress;
    engine::Ref<IntAnimatedCounter> valueCounter;
    int64_t CurrentValue = std::numeric_limits<int64_t>::min();  // so that the first SetValue() has an effect
    int64_t FullValue = 0;
    float AnimationDuration = 1;
    float oldRatio = -1;  // negative until something is drawn
    std::function<std::string(int64_t, int64_t)> textFormatFunction;
    engine::Tween progressSequence;

    ENGINE_CLASS(UIProgressBar, (engine::RectComponent), (label, image, lineImage, soundPlayer, clipProgress))
};

// A progress bar that consists of a resized rectangle. The progress is from 0 to 1.
class UISimpleProgressBar : public engine::RectComponent {
public:
    enum class Type { Horizontal, Vertical };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Horizontal, Vertical)

    float GetProgress() const { return progress; }
    void SetProgress(float value) { SetValue(value, false); }
    void SetValue(float to, bool isAnimation);
    engine::Text* GetText() const { return text.Get(); }

    virtual void UpdateProgress(bool isAnimation);

    void OnRectSizeChanged() override;
    void OnDestroyed() override { tweenProgress.Kill(); }

private:
    Type type = Type::Horizontal;
    engine::Ref<engine::RectTransform> valueRect;
    engine::Ref<engine::Text> text;
    float progress = 0;
    engine::Tween tweenProgress;

    ENGINE_CLASS(UISimpleProgressBar, (engine::RectComponent), (type, valueRect, text, progress))
};

// A progress ring that only turns forward. To reach a lower value, it fills up and starts again.
class CircleProgress : public engine::Component {
public:
    float GetNormalizedValue() const { return progress; }
    void SetNormalizedValue(float value) { SetValue(value, false); }
    void SetValue(float value, bool animated);

private:
    engine::Routine Wind(float from, float to);

    engine::Ref<engine::Image> mainImage;
    float progress = 0;
    engine::Routine winding;

    ENGINE_CLASS(CircleProgress, (engine::Component), (mainImage, progress))
};

}  // namespace ui
