#pragma once

#include "engine/tweens/Sequence.h"
#include "ui/controls/ControlFaderBase.h"

namespace engine {
class Canvas;
}

namespace ui {

class UIControlFader : public TweenFader {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Tween StartShow() override;
    engine::Tween StartHide() override;
    void SetShown() override { group->SetAlpha(1); }
    void SetHidden() override { group->SetAlpha(0); }
    // Unlike the base class, notifies the control before its object is deactivated.
    void CompleteHide(bool animated) override;

    ENGINE_CLASS(UIControlFader, (TweenFader))
};

// Grows while it fades in. Keeps its size while it fades out.
class UIControlFaderScale : public TweenFader {
public:
    // The transform that grows. By default that of the object.
    engine::Ref<engine::Transform> targetTransform;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Tween StartShow() override;
    engine::Tween StartHide() override;
    void SetShown() override;
    void SetHidden() override { group->SetAlpha(0); }

    float minScaleSize = 0.7f;
    float scaleDuration = 0.3f;
    float fadeDuration = 0.35f;

    ENGINE_CLASS(UIControlFaderScale, (TweenFader),
                 (targetTransform, minScaleSize, scaleDuration, fadeDuration))
};

// Lets a dialog fly out of an object, such as the button that opened it, and back.
class UIControlFaderScalePosition : public TweenFader {
public:
    // 0 while the dialog is collapsed, 1 while it is open.
    float GetNormalizedValue() const { return normalizedValue; }
    void SetNormalizedValue(float value);

    // The object that the dialog flies out of. By default the middle of the canvas.
    engine::Ref<engine::Transform> attachTransform;
    // The transform that moves. By default that of the object.
    engine::Ref<engine::Transform> targetTransform;
    // If false, the dialog grows or shrinks where it is.
    bool IsShowFromAttach = true;
    bool IsHideToAttach = true;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Tween StartShow() override;
    engine::Tween StartHide() override;
    void SetShown() override;
    void SetHidden() override;

    bool IsAttached() const { return isProcessShow ? IsShowFromAttach : IsHideToAttach; }
    engine::Sequence Animate(float delay, float end);
    // Returns a point between attachTransform (0) and the middle of the canvas (1), in the canvas's space.
    glm::vec2 FindPlace(const engine::Canvas& canvas, float way) const;

    // The "Simple" values apply if the dialog grows or shrinks where it is.
    float minScaleSize = 0.7f, minScaleSizeSimple = 0.7f;
    float scaleDuration = 0.3f, scaleDurationSimple = 0.3f;
    float fadeDuration = 0.35f, fadeDurationSimple = 0.3f;
    float normalizedValue = 0;
    bool isProcessShow = true;

    ENGINE_CLASS(UIControlFaderScalePosition, (TweenFader),
                 (attachTransform, targetTransform, IsShowFromAttach, IsHideToAttach, minScaleSize,
                  minScaleSizeSimple, scaleDuration, scaleDurationSimple, fadeDuration, fadeDurationSimple))
};

// Shows and hides a control without an animation.
class UIControlHider : public engine::Component {
public:
    void ShowHandler(UIControl& shown, bool animated) { shown.RiseShowComplete(animated); }
    void HideHandler(UIControl& hidden, bool animated);

    void OnCreated() override { control = GetSceneObject().FindComponent<UIControl>(); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Ref<UIControl> control;

    ENGINE_CLASS(UIControlHider, (engine::Component))
};

}  // namespace ui
