#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

namespace ui {

// Lets a round badge appear, and then a panel slide out from behind it.
class BoosterAnimator : public engine::Component {
public:
    void Animate(bool show) { show ? AnimateShow() : AnimateHide(); }
    // Stops the animation where it is.
    void Destroy() { sequence.Kill(); }

private:
    void AnimateShow();
    void AnimateHide();
    // While the panel slides, it is a child of the mask, which clips it.
    void Mask();
    void Unmask();

    engine::Ref<engine::RectTransform> maskRect, circleRect, planeRect;
    engine::Ref<engine::CanvasGroup> circleGroup;
    engine::Ref<engine::SceneObject> planeParent;
    engine::Sequence sequence;

    ENGINE_CLASS(BoosterAnimator, (engine::Component),
                 (maskRect, circleRect, planeRect, circleGroup, Animate))
};

}  // namespace ui
