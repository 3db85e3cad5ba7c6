#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

namespace ui {

// Shows a round badge, and then slides a panel out from behind it.
class BoosterAnimator : public engine::Component {
public:
    void Animate(bool show) { show ? AnimateShow() : AnimateHide(); }
    // Stops the animation where it is.
    void Destroy() { sequence.Kill(); }

private:
    void AnimateShow();
    void AnimateHide();
    // These two put the panel into a mask, which clips it while it slides, and take it out again.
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
