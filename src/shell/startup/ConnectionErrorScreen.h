#pragma once

#include "ui/controls/UIControl.h"

namespace shell {

// The link is lost, or the account has logged in on another device or is gone. There is one at a time, over
// everything; its button starts the game again.
class ConnectionErrorScreen : public ui::UIControl {
public:
    // These do nothing while one is up. The callback runs when it has hidden.
    static void CreateAndShow(engine::Event<> callback);
    static void CreateAndShow2(engine::Event<> callback);
    static void CreateAndShowDeleted(engine::Event<> callback);
    static void Clear();

private:
    static void CreateAndShow(std::string_view layout, engine::Event<> callback);

    static inline engine::Ref<ConnectionErrorScreen> instance;

    ENGINE_CLASS(ConnectionErrorScreen, (ui::UIControl))
};

}  // namespace shell
