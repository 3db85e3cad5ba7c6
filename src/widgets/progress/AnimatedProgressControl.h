#pragma once

#include "engine/tweens/Tween.h"
#include "ui/controls/UIProgressBar.h"

namespace widgets {

// Shows how far a survival run has come, compared to the record. Set the distances first.
class AnimatedProgressControl : public engine::Component {
public:
    // A running animation continues, unless interruptAnimation is set.
    void UpdateData(bool animated, bool interruptAnimation);
    float GetProgress(float value) const;

    int32_t prevDistance = 0;
    int32_t currDistance = 0;
    int32_t maxDistance = 5000;

    void OnDestroyed() override { progressAnimation.Kill(); }

private:
    void ShowDistance();

    engine::Ref<ui::UISimpleProgressBar> progressBar;
    engine::Ref<engine::Text> floatText;
    engine::Ref<engine::SceneObject> floatTextObject;
    engine::Ref<engine::Text> recordText;
    engine::Tween progressAnimation;

    ENGINE_CLASS(AnimatedProgressControl, (engine::Component),
                 (progressBar, floatText, floatTextObject, recordText))
};

}  // namespace widgets
