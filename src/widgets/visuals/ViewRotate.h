#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/tweens/Tween.h"

namespace widgets {

// Turns a panel round: what is seen then is its back.
class ViewRotate : public engine::RectComponent {
public:
    void Rotate() { Turn(target1, target2, 90); }
    void RotateBack() { Turn(target2, target1, -90); }

private:
    // The second one comes in where the first has gone, at so many degrees.
    void Turn(const engine::Ref<engine::RectTransform>& from, const engine::Ref<engine::RectTransform>& to,
              float edge);

    engine::Ref<engine::RectTransform> target1, target2;
    engine::Tween tween;

    ENGINE_CLASS(ViewRotate, (engine::RectComponent), (target1, target2, Rotate, RotateBack))
};

}  // namespace widgets
