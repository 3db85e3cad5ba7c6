#pragma once

#include "ui/controls/UIControl.h"

namespace meta {

// Welcomes a new player.
class UIHelloDialog : public ui::UIControl {
    ENGINE_CLASS(UIHelloDialog, (ui::UIControl))
};

}  // namespace meta
