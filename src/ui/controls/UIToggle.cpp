#include "ui/controls/UIToggle.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIToggle);

void UIToggle::SetIsOn(bool value) {
    isOn = value;
    if (objectOff) objectOff->SetActive(!isOn);
    if (objectOn) objectOn->SetActive(isOn);
    Changed(isOn);
}

void UIToggle::SetData(foundation::BoolParam* value) {
    const bool isBound = GetSceneObject().IsActiveInHierarchy();
    if (isBound) ClearBoolData();
    data = value;
    if (isBound) InitBoolData();
}

void UIToggle::OnEnabled() {
    UIControl::OnEnabled();
    ClearBoolData();
    InitBoolData();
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
