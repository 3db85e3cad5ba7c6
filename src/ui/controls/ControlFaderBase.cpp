/*
 * Runs the transitions of a UIControl with one tween. The two handlers stop the previous
 * transition, turn interaction off, and either play the tween of the derived class or go straight
 * to the end. Both ways lead to EndShow() or EndHide(), which set the final state before the
 * control is notified.
 */
#include "ui/controls/ControlFaderBase.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(ControlFaderBase);
ENGINE_TYPE(TweenFader);

void TweenFader::OnCreated() {
    control = GetSceneObject().FindComponent<UIControl>();
    group = &foundation::GetOrAddComponent<engine::CanvasGroup>(GetSceneObject());
    group->SetBlocksRaycasts(true);
    group->SetInteractable(true);
}

// If the control was hidden before this fader was created, completes that hide.
void TweenFader::OnEnabled() {
    if (control->IsHidden() && !IsRunning()) HideHandler(*control, false);
}

void TweenFader::OnDestroyed() { tween.Kill(); }

void TweenFader::Subscribe() {
    control->ShowEvent.Add<&TweenFader::ShowHandler>(this);
    control->HideEvent.Add<&TweenFader::HideHandler>(this);
}

void TweenFader::Unsubscribe() {
    if (!control) return;
    control->ShowEvent.Remove<&TweenFader::ShowHandler>(this);
    control->HideEvent.Remove<&TweenFader::HideHandler>(this);
}

void TweenFader::ShowHandler(UIControl&, bool animated) {
    tween.Kill();
    group->SetInteractable(false);
    control->SetActive(true);
    // Without animation, EndShow() runs inside this call, so the control is notified before the
    // handler returns.
    animated ? Run(StartShow(), &TweenFader::EndShow) : EndShow(false);
}

void TweenFader::HideHandler(UIControl&, bool animated) {
    tween.Kill();
    group->SetInteractable(false);
    animated ? Run(StartHide(), &TweenFader::EndHide) : EndHide(false);
}

void TweenFader::Run(const engine::Tween& started, void (TweenFader::*complete)(bool)) {
    tween = started.OnUpdate(this, [this] { ShowUpdate(); }).OnComplete(this, [this, complete] {
        // Reset before the call, because the control's listeners may start a new transition, whose
        // tween would otherwise be lost here.
        tween = {};
        (this->*complete)(true);
    });
}

void TweenFader::EndShow(bool animated) {
    SetShown();
    group->SetInteractable(true);
    control->RiseShowComplete(animated);
}

void TweenFader::EndHide(bool animated) {
    // The group stays without interaction after a hide, until the next show ends.
    SetHidden();
    CompleteHide(animated);
}

void TweenFader::CompleteHide(bool animated) {
    control->SetActive(false);
    control->RiseHideComplete(animated);
}

}  // namespace ui
