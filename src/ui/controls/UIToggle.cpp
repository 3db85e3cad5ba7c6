/*
 * Keeps a toggle, its two objects and an optional setting in step. A click writes to the setting,
 * whose change event calls SetIsOn(), and this switches the objects and raises Changed. The
 * subscriptions are made when the toggle is enabled and removed when it is disabled.
 */
#include "ui/controls/UIToggle.h"

#include "engine/animation/Animator.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIToggle);

namespace {

// Lets the knob rest at its end. Otherwise it would slide whenever its page is opened, as if it had just been
// switched.
void SkipSlide(const engine::SceneObject& side) {
    for (engine::Animator* animator : side.FindComponentsBelow<engine::Animator>()) {
        animator->Restart();
        animator->Play(animator->GetState().name, 0, 1);
    }
}

}  // namespace

void UIToggle::SetIsOn(bool value) {
    isOn = value;
    if (objectOff) objectOff->SetActive(!isOn);
    if (objectOn) objectOn->SetActive(isOn);
    Changed(isOn);
}

void UIToggle::SetData(foundation::BoolParam* value) {
    // An inactive toggle only stores the setting, since OnEnabled() subscribes later.
    const bool isBound = GetSceneObject().IsActiveInHierarchy();
    if (isBound) ClearBoolData();
    data = value;
    if (isBound) InitBoolData();
}

void UIToggle::OnEnabled() {
    UIControl::OnEnabled();
    // Clears first, so that handlers already added by SetData() aren't added twice.
    ClearBoolData();
    InitBoolData();
    if (const auto& shown = isOn ? objectOn : objectOff) SkipSlide(*shown);
}

void UIToggle::InitBoolData() {
    if (!data) return;
    data->EventValueChanged.Add<&UIToggle::SetIsOn>(this);
    SetIsOn(data->Value());
    if (button) button->eventClick.Add<&UIToggle::OnClick>(this);
}

void UIToggle::ClearBoolData() {
    if (!data) return;
    data->EventValueChanged.Remove<&UIToggle::SetIsOn>(this);
    if (button) button->eventClick.Remove<&UIToggle::OnClick>(this);
}

}  // namespace ui
