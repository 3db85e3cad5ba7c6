/*
 * Leads a control through the beginning and end of its show and hide. Each of the four steps
 * raises the static event "passed", then its system event, and then calls a virtual hook, whose
 * base version raises the public event.
 */
#include "ui/controls/UIControl.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(UIControl);

void UIControl::Show(bool animated) {
    // Cleared before the activation, because UIControlHider hides the control again if it is
    // enabled while IsHidden() is true.
    isHidden = false;
    passed(*this, Moment::ShowBegin);
    // Activated first, because some faders subscribe to the events below when they are enabled.
    GetSceneObject().SetActive(true);
    ShowBeginSystemEvent(*this, animated);
    OnShow(animated);
    Play(appearClip);
}

void UIControl::Hide(bool animated) {
    if (IsDestroyed() || isHidden) return;
    isHidden = true;
    passed(*this, Moment::HideBegin);
    HideBeginSystemEvent(*this, animated);
    OnHide(animated);
    Play(disappearClip);
}

void UIControl::RiseShowComplete(bool animated) {
    passed(*this, Moment::ShowEnd);
    ShowCompleteSystemEvent(*this, animated);
    OnShowComplete();
}

void UIControl::RiseHideComplete(bool animated) {
    passed(*this, Moment::HideEnd);
    HideCompleteSystemEvent(*this, animated);
    OnHideComplete(animated);
    // Read after the handlers have run, so one of them can still set the flag.
    if (WillDestroyOnHide) engine::Destroy(&GetSceneObject(), DestroyDelay);
}

void UIControl::SetActive(bool active) { foundation::SetActiveIfNot(&GetSceneObject(), active); }

void UIControl::OnFocusChanged(bool isActiveFocus) {
    isFocus = isActiveFocus;
    passed(*this, isActiveFocus ? Moment::FocusGained : Moment::FocusLost);
}

void UIControl::Play(const engine::Ref<foundation::ClipPreset>& clip) const {
    if (soundPlayer && clip) soundPlayer->Play(clip.Get());
}

void UIControl::OnDestroyed() {
    // These six have the same type and fit in one list, unlike the two below. "passed" is shared
    // by all controls, so it has to keep its handlers.
    for (auto* event : {&ShowEvent, &HideEvent, &ShowBeginSystemEvent, &HideBeginSystemEvent,
                        &ShowCompleteSystemEvent, &HideCompleteSystemEvent})
        event->Clear();
    ShowCompleteEvent.Clear();
    HideCompleteEvent.Clear();
}

}  // namespace ui
