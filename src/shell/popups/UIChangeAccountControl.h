#pragma once

#include "engine/text/InputField.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Takes an administrator to another player's account.
class UIChangeAccountControl : public ui::UIControl {
public:
    // Also by the enter key.
    void UIClick();

    void OnUpdate() override;

private:
    engine::Ref<engine::InputField> input;
    bool isEnterNameDone = false;

    ENGINE_CLASS(UIChangeAccountControl, (ui::UIControl), (input, UIClick))
};

}  // namespace shell
