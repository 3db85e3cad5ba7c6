#pragma once

#include "foundation/settings/BaseParam.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace ui {

// Shows one of two objects. If it is bound to a setting, a click changes the setting, and the toggle follows.
class UIToggle : public UIControl {
public:
    // Raised by each SetIsOn(), even if the value is the same.
    engine::Event<bool> Changed;

    bool IsOn() const { return isOn; }
    void SetIsOn(bool value);
    // Switches the toggle, but not the setting that it is bound to.
    void Toggle() { SetIsOn(!isOn); }

    // The setting has to outlive the toggle.
    foundation::BoolParam* GetData() const { return data; }
    void SetData(foundation::BoolParam* value);

    // These two enable and disable the button. While it is disabled, it shows a waiting indicator.
    void Activate() { SetClickable(true); }
    void Disativate() { SetClickable(false); }

    void OnEnabled() override;
    void OnDisabled() override { ClearBoolData(); }

private:
    void SetClickable(bool value) {
        button->SetEnabled(value);
        button->SetWaiterActive(!value);
    }
    void InitBoolData();
    void ClearBoolData();
    void OnClick(UIButton&) { data->SetValue(!data->Value()); }

    engine::Ref<engine::SceneObject> objectOn, objectOff;
    engine::Ref<UIButton> button;
    foundation::BoolParam* data = nullptr;
    bool isOn = false;

    ENGINE_CLASS(UIToggle, (UIControl), (objectOn, objectOff, button, isOn, SetIsOn, Toggle))
};

}  // namespace ui
