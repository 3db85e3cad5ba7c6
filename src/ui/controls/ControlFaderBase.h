#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/UIControl.h"

namespace ui {

// A fader: animates the show and hide of the UIControl on the same object, and notifies it at the end.
class ControlFaderBase : public engine::RectComponent {
public:
    // Completes a running transition before the call returns.
    virtual void FastComplete() {}

    // Seconds before a show begins; a hide begins immediately.
    float showDelay = 0;

private:
    ENGINE_CLASS(ControlFaderBase, (engine::RectComponent), (showDelay))
};

// A fader with a single tween. If a show and a hide overlap, only the later one notifies the control. During
// a transition the control ignores taps, but still keeps them from what lies below.
class TweenFader : public ControlFaderBase {
public:
    void ShowHandler(UIControl& control, bool animated);
    void HideHandler(UIControl& control, bool animated);
    void FastComplete() override { tween.Complete(); }

    // Raised in each frame of a transition.
    engine::Event<> ShowUpdate;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

protected:
    // These two set the initial state of a transition, and return its tween.
    virtual engine::Tween StartShow() = 0;
    virtual engine::Tween StartHide() = 0;
    // These two set the final state of a transition.
    virtual void SetShown() = 0;
    virtual void SetHidden() = 0;
    virtual void CompleteHide(bool animated);

    void Subscribe();
    void Unsubscribe();
    bool IsRunning() const { return tween.IsActive(); }

    engine::Ref<UIControl> control;
    engine::Ref<engine::CanvasGroup> group;

private:
    void Run(const engine::Tween& started, void (TweenFader::*complete)(bool));
    void EndShow(bool animated);
    void EndHide(bool animated);

    engine::Tween tween;

    ENGINE_CLASS(TweenFader, (ControlFaderBase))
};

}  // namespace ui
