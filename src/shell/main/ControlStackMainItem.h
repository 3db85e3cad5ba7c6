#pragma once

#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/ResourcePanel.h"

namespace shell {

// The main screen, as the item below all dialogs of its stack. It isn't drawn while a dialog covers it, and
// is hidden with the stack during a battle.
class ControlStackMainItem : public ui::UIControlStackBaseItem {
public:
    void OnEnableInStack() override;
    void OnDisableInStack() override;
    void AdjustResourcePanel(bool animated) override;
    void AdjustChestPanel() override { widgets::UpdateChestPanel(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Whether OnDisabled() has hidden the canvas, and whether the canvas was active before.
    bool safeState = false;
    bool safeWindowState = false;

    ENGINE_CLASS(ControlStackMainItem, (ui::UIControlStackBaseItem))
};

}  // namespace shell
