#pragma once

#include "engine/text/InputField.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Lets an administrator log in to another player's account.
class UIChangeAccountControl : public ui::UIControl {
public:
    // Called by the button and by the enter key.
    void UIClick();

    void OnUpdate() override;

private:
    engine::Ref<engine::InputField> input;
    bool isEnterNameDone = false;

    ENGINE_CLASS(UIChangeAccountControl, (ui::UIControl), (input, UIClick))
};

}  // namespace shell
