#pragma once

#include "engine/text/InputField.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Takes developers to any server, given as host:port. It proposes the last one.
class UIDebugConnectDialog : public ui::UIControl {
public:
    void ClickOk();

    void OnStart() override;

private:
    engine::Ref<engine::InputField> inputField;

    ENGINE_CLASS(UIDebugConnectDialog, (ui::UIControl), (inputField, ClickOk))
};

}  // namespace shell
