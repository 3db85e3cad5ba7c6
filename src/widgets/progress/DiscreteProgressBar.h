#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"

namespace widgets {

// Shows a value as a number and as a row of pictures, one for each point.
class DiscreteProgressBar : public engine::Component {
public:
    void Init(int64_t initialValue, int64_t full);
    int64_t GetValue() const { return currentValue; }
    void SetValue(int64_t value);
    // These two use a fraction of the full value, from 0 to 1.
    float GetNormalizedValue() const;
    void SetNormalizedValue(float value);

    virtual void UpdateProgress();

protected:
    std::vector<engine::Ref<engine::Image>> progressImages;

private:
    engine::Ref<engine::SceneObject> EffectFull;  // shown while the bar is full
    engine::Ref<engine::Text> label;
    int64_t fullValue = 0;
    int64_t currentValue = 0;

    ENGINE_CLASS(DiscreteProgressBar, (engine::Component), (progressImages, EffectFull, label))
};

// A bar whose newest picture fills up with a bounce.
class FilledDiscreteBar : public DiscreteProgressBar {
public:
    void UpdateProgress() override;

    void OnDestroyed() override;

private:
    size_t CountShown() const;

    float fillAnimationTime = 0.35f;
    std::vector<engine::Tween> tweens;

    ENGINE_CLASS(FilledDiscreteBar, (DiscreteProgressBar), (fillAnimationTime))
};

}  // namespace widgets
