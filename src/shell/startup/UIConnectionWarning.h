#pragma once

#include "ui/controls/UIControl.h"

namespace shell {

// The small sign that the server is silent.
class UIConnectionWarning : public ui::UIControl {
public:
    static void ShowNow();
    static void HideNow();

private:
    static inline engine::Ref<UIConnectionWarning> instance;

    ENGINE_CLASS(UIConnectionWarning, (ui::UIControl))
};

}  // namespace shell
