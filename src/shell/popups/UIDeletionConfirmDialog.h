#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Asks whether the player really wants his account to be deleted.
class UIDeletionConfirmDialog : public ui::UIControl {
public:
    // Nothing happens while the server still has to answer something.
    void ClickConfirm();
    void ClickCancel() { Hide(); }

private:
    void TakeAnswer(bool isAccepted);

    engine::Ref<ui::UIButton> button;

    ENGINE_CLASS(UIDeletionConfirmDialog, (ui::UIControl), (button, ClickConfirm, ClickCancel))
};

}  // namespace shell
