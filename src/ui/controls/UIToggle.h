#pragma once

#include "foundation/settings/BaseParam.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace ui {

// Shows one of two objects. Bound to a setting, a click changes the setting, and the toggle follows it.
class UIToggle : public UIControl {
public:
    // Raised with every write, also of the same value.
    engine::Event<bool> Changed;

    bool IsOn() const { return isOn; }
    void SetIsOn(bool value);
    // Leaves the setting alone.
    void Toggle() { SetIsOn(!isOn); }

    // The setting outlives the toggle.
    foundation::BoolParam* GetData() const { return data; }
    void SetData(foundation::BoolParam* value);

    // Whether it can be clicked. Until then its button shows that it waits.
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
