#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/tweens/Tween.h"

namespace widgets {

// Turns a panel round, to show its back.
class ViewRotate : public engine::RectComponent {
public:
    void Rotate() { Turn(target1, target2, 90); }
    void RotateBack() { Turn(target2, target1, -90); }

private:
    // Turns "from" until it is seen from the side, then turns "to" into view. "edge" is 90 or -90 degrees.
    void Turn(const engine::Ref<engine::RectTransform>& from, const engine::Ref<engine::RectTransform>& to,
              float edge);

    engine::Ref<engine::RectTransform> target1, target2;
    engine::Tween tween;

    ENGINE_CLASS(ViewRotate, (engine::RectComponent), (target1, target2, Rotate, RotateBack))
};

}  // namespace widgets
