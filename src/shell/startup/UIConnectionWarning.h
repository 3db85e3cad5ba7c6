#pragma once

#include "ui/controls/UIControl.h"

namespace shell {

// A small icon shown while the server doesn't respond.
class UIConnectionWarning : public ui::UIControl {
public:
    static void ShowNow();
    static void HideNow();

private:
    static inline engine::Ref<UIConnectionWarning> instance;

    ENGINE_CLASS(UIConnectionWarning, (ui::UIControl))
};

}  // namespace shell
