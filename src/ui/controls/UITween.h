#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "engine/tweens/Tween.h"

namespace engine {
class Canvas;
}

namespace ui {

// Shows and hides its object with an animation that the template chooses.
class UITween : public engine::RectComponent {
public:
    virtual void Show(bool isAnimation) = 0;
    virtual void Hide(bool isAnimation) = 0;
    // Ends what runs, where it is or at its end.
    virtual void Kill(bool complete);
    virtual bool IsHiding() const { return hideTween.IsActive(); }
    virtual bool IsShowing() const { return showTween.IsActive(); }

    void Toggle(bool isShow, bool isAnimation) { isShow ? Show(isAnimation) : Hide(isAnimation); }
    // Leaves alone what is so already; tells whether it did something.
    bool TryToggle(bool isShow, bool isAnimation);
    void TryKill(bool complete);
    bool IsInProgress() const { return IsHiding() || IsShowing(); }
    bool IsActiveAndNotHidding() const;
    // What was completed last was a show.
    bool IsShowed() const { return isShowed; }
    engine::Canvas* GetCanvas() const;

    // One handler each, set whole.
    engine::Event<> EventHideComplete, EventShowComplete;

    // Seconds before an animation.
    float hideDelay = 0;
    float showDelay = 0;

    void OnDestroyed() override { UITween::Kill(false); }

protected:
    void EndShow();
    void EndHide(bool isDisabled);

    engine::Tween showTween, hideTween;

private:
    bool isShowed = false;

    ENGINE_CLASS(UITween, (engine::RectComponent), (hideDelay, showDelay, Show, Hide))
};

// One that leads from a hidden look to a shown one and back.
class TwoWayTween : public UITween {
public:
    void Show(bool isAnimation) override;
    // Only what is shown and not hiding already.
    void Hide(bool isAnimation) override;
    bool IsHiding() const override { return UITween::IsHiding() || leftEnd == &TwoWayTween::EndHide; }

    // Who leaves a page while something fades there finds it at its end when he comes back.
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Nothing happens without what is animated.
    virtual bool FindParts() { return true; }
    // What a show and a hide end with, and what a show starts from.
    virtual void SetShown() = 0;
    virtual void SetHidden() = 0;
    virtual void SetStart() { SetHidden(); }
    // From the present look.
    virtual engine::Tween AnimateShow() = 0;
    virtual engine::Tween AnimateHide() = 0;
    virtual bool IsDisabledWhenHidden() const { return true; }
    void EndShow();

private:
    void EndHide();

    void (TwoWayTween::*leftEnd)() = nullptr;  // of what was left

    ENGINE_CLASS(TwoWayTween, (UITween))
};

}  // namespace ui
