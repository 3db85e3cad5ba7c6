#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Tween.h"

namespace ui {

// An object with two faces. The second one is visible while the mode is true.
class TwoFaceToggle : public engine::Component {
public:
    bool GetMode() const { return mode; }
    // Only an animated change calls "complete". It is completed at once if the previous one is still running.
    void SetMode(bool value, bool animated, engine::Event<> complete = {});

    void OnDestroyed() override { tweener.Kill(); }

protected:
    virtual engine::SceneObject& GetFace(bool isSecond) const = 0;
    // Shows the transition between the faces: 0 is the first, 1 the second.
    virtual void Mix(float second) = 0;

private:
    bool mode = false;
    engine::Tween tweener;

    ENGINE_CLASS(TwoFaceToggle, (engine::Component))
};

class ToggleWithFade : public TwoFaceToggle {
protected:
    engine::SceneObject& GetFace(bool isSecond) const override;
    void Mix(float second) override;

private:
    engine::Ref<engine::CanvasGroup> control1, control2;

    ENGINE_CLASS(ToggleWithFade, (TwoFaceToggle), (control1, control2))
};

// Turns over like a card.
class ToggleWithRotate : public TwoFaceToggle {
protected:
    engine::SceneObject& GetFace(bool isSecond) const override;
    void Mix(float second) override;

private:
    engine::Ref<engine::RectTransform> control1, control2;

    ENGINE_CLASS(ToggleWithRotate, (TwoFaceToggle), (control1, control2))
};

}  // namespace ui
