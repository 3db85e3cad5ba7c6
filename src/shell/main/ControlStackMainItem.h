#pragma once

#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/ResourcePanel.h"

namespace shell {

// The main screen below the dialogs of its stack: it isn't drawn while something covers it, and goes with the
// stack while a battle is in front.
class ControlStackMainItem : public ui::UIControlStackBaseItem {
public:
    void OnEnableInStack() override;
    void OnDisableInStack() override;
    void AdjustResourcePanel(bool animated) override;
    void AdjustChestPanel() override { widgets::UpdateChestPanel(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    // How the main screen was left.
    bool safeState = false;
    bool safeWindowState = false;

    ENGINE_CLASS(ControlStackMainItem, (ui::UIControlStackBaseItem))
};

}  // namespace shell
