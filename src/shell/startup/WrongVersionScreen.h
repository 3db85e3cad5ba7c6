#pragma once

#include <string>

#include "ui/controls/UIControl.h"

namespace shell {

// Tells the player to update the game. Stays until the program ends.
class WrongVersionScreen : public ui::UIControl {
public:
    // The address leads to the newer version.
    static void CreateAndShow(const std::string& url);
    void ClickUpdate();

private:
    static inline engine::Ref<WrongVersionScreen> instance;
    std::string url;

    ENGINE_CLASS(WrongVersionScreen, (ui::UIControl), (ClickUpdate))
};

}  // namespace shell
