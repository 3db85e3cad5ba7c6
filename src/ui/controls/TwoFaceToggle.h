#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Tween.h"

namespace ui {

// Something with two faces, of which the second is seen in the mode `true`.
class TwoFaceToggle : public engine::Component {
public:
    bool GetMode() const { return mode; }
    // Calls back after an animated change alone. Turned back in the middle, it is at its end at once.
    void SetMode(bool value, bool animated, engine::Event<> complete = {});

    void OnDestroyed() override { tweener.Kill(); }

protected:
    virtual engine::SceneObject& GetFace(bool isSecond) const = 0;
    // How far the second face has come, from 0 to 1.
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
