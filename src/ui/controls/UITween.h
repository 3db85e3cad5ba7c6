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
    // Stops a running animation, where it is or at its end.
    virtual void Kill(bool complete);
    virtual bool IsHiding() const { return hideTween.IsActive(); }
    virtual bool IsShowing() const { return showTween.IsActive(); }

    void Toggle(bool isShow, bool isAnimation) { isShow ? Show(isAnimation) : Hide(isAnimation); }
    // Returns false and does nothing if the object is already shown or hidden as requested.
    bool TryToggle(bool isShow, bool isAnimation);
    void TryKill(bool complete);
    bool IsInProgress() const { return IsHiding() || IsShowing(); }
    bool IsActiveAndNotHidding() const;
    // Whether the last completed change was a show.
    bool IsShowed() const { return isShowed; }
    engine::Canvas* GetCanvas() const;

    // Each has a single handler: use Set(), not Add().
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

// A UITween between a hidden and a shown state.
class TwoWayTween : public UITween {
public:
    void Show(bool isAnimation) override;
    // Does nothing if the object is inactive or already hiding.
    void Hide(bool isAnimation) override;
    bool IsHiding() const override { return UITween::IsHiding() || leftEnd == &TwoWayTween::EndHide; }

    // An animation that OnDisabled() interrupts is completed by OnEnabled().
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Returns false if a component to be animated is missing. Nothing is shown or hidden then.
    virtual bool FindParts() { return true; }
    // These set the final states of a show and a hide, and the initial state of a show.
    virtual void SetShown() = 0;
    virtual void SetHidden() = 0;
    virtual void SetStart() { SetHidden(); }
    // These two return an animation that starts at the current state.
    virtual engine::Tween AnimateShow() = 0;
    virtual engine::Tween AnimateHide() = 0;
    virtual bool IsDisabledWhenHidden() const { return true; }
    void EndShow();

private:
    void EndHide();

    void (TwoWayTween::*leftEnd)() = nullptr;  // completes what OnDisabled() interrupted

    ENGINE_CLASS(TwoWayTween, (UITween))
};

}  // namespace ui
