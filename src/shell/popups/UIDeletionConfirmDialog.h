#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Asks whether the player really wants to delete the account.
class UIDeletionConfirmDialog : public ui::UIControl {
public:
    // Does nothing while the server still has to reply to another request.
    void ClickConfirm();
    void ClickCancel() { Hide(); }

private:
    void TakeAnswer(bool isAccepted);

    engine::Ref<ui::UIButton> button;

    ENGINE_CLASS(UIDeletionConfirmDialog, (ui::UIControl), (button, ClickConfirm, ClickCancel))
};

}  // namespace shell
