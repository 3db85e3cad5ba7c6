#pragma once

#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"

namespace shell {

// Reminds players that their account will be deleted, and lets them keep it.
class UIDeletionCancelDialog : public ui::UIControl {
public:
    void OnStart() override;
    void ClickStop();

private:
    engine::Ref<ui::UITimer> deletionTimer;

    ENGINE_CLASS(UIDeletionCancelDialog, (ui::UIControl), (deletionTimer, ClickStop))
};

}  // namespace shell
