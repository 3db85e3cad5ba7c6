/*
 * Switches between the two faces of an object, at once or with a tween. SetMode() in the base
 * class runs the change, while the derived classes supply the faces through GetFace() and draw
 * each stage through Mix(), by fading or by turning.
 */
#include "ui/controls/TwoFaceToggle.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(TwoFaceToggle);
ENGINE_TYPE(ToggleWithFade);
ENGINE_TYPE(ToggleWithRotate);

void TwoFaceToggle::SetMode(bool value, bool animated, engine::Event<> complete) {
    // Without animation, the same mode is applied again, so that the faces match it.
    if (animated && value == mode) return;
    // Asked before Kill(), because the answer is lost afterwards.
    const bool isRunning = tweener.IsActive();
    tweener.Kill();
    mode = value;
    GetFace(value).SetActive(true);
    const auto end = [this, value] {
        Mix(value ? 1 : 0);
        GetFace(!value).SetActive(false);
    };
    if (!animated) {
        end();
        return;
    }
    const float from = value ? 0 : 1;
    tweener = engine::TweenValue(this, from, 1 - from, 0.35f, [this](float second) {
                  Mix(second);
              }).OnComplete(this, [this, end, complete] {
        // Cleared before complete(), so that a handler that calls SetMode() again doesn't find a
        // running tween.
        tweener = {};
        end();
        complete();
    });
    if (isRunning) tweener.Complete();
}

engine::SceneObject& ToggleWithFade::GetFace(bool isSecond) const {
    return (isSecond ? control2 : control1)->GetSceneObject();
}

void ToggleWithFade::Mix(float second) {
    control1->SetAlpha(1 - second);
    control2->SetAlpha(second);
}

engine::SceneObject& ToggleWithRotate::GetFace(bool isSecond) const {
    return (isSecond ? control2 : control1)->GetSceneObject();
}

// At 0.25 the faces stand at 45 and 135 degrees. At 0.5 both stand at 90, edge-on, and the second
// takes over.
void ToggleWithRotate::Mix(float second) {
    control1->SetLocalRotation(engine::RotationFromAngles({180 * second, 0, 0}));
    control2->SetLocalRotation(engine::RotationFromAngles({180 * (1 - second), 0, 0}));
    // Only one face is shown at a time. Otherwise the back of the other one would be seen through it.
    control1->GetSceneObject().SetActive(second < 0.5f);
    control2->GetSceneObject().SetActive(second >= 0.5f);
}

}  // namespace ui
