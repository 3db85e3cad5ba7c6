#pragma once

#include "engine/text/InputField.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Connects developers to any server, given as host:port. Suggests the last one used.
class UIDebugConnectDialog : public ui::UIControl {
public:
    void ClickOk();

    void OnStart() override;

private:
    engine::Ref<engine::InputField> inputField;

    ENGINE_CLASS(UIDebugConnectDialog, (ui::UIControl), (inputField, ClickOk))
};

}  // namespace shell
