#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

namespace ui {

// A round badge appears, and a plane slides out from behind it.
class BoosterAnimator : public engine::Component {
public:
    void Animate(bool show) { show ? AnimateShow() : AnimateHide(); }
    // Ends it where it is.
    void Destroy() { sequence.Kill(); }

private:
    void AnimateShow();
    void AnimateHide();
    // The mask cuts the plane while it slides.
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
