#pragma once

#include "ui/controls/UIControl.h"

namespace net {

// Asks whether the player really wants to leave their account.
class UIUnlinkAccountDialog : public ui::UIControl {
public:
    void OnConfrim();

private:
    ENGINE_CLASS(UIUnlinkAccountDialog, (ui::UIControl), (OnConfrim))
};

}  // namespace net
