#pragma once

#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"

namespace shell {

// Reminds the player that his account will be deleted, and lets him keep it.
class UIDeletionCancelDialog : public ui::UIControl {
public:
    void OnStart() override;
    void ClickStop();

private:
    engine::Ref<ui::UITimer> deletionTimer;

    ENGINE_CLASS(UIDeletionCancelDialog, (ui::UIControl), (deletionTimer, ClickStop))
};

}  // namespace shell
