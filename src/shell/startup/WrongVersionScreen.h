#pragma once

#include <string>

#include "ui/controls/UIControl.h"

namespace shell {

// The server wants a newer version. It stays until the program ends.
class WrongVersionScreen : public ui::UIControl {
public:
    // Where the newer version is.
    static void CreateAndShow(const std::string& url);
    void ClickUpdate();

private:
    static inline engine::Ref<WrongVersionScreen> instance;
    std::string url;

    ENGINE_CLASS(WrongVersionScreen, (ui::UIControl), (ClickUpdate))
};

}  // namespace shell
