#pragma once

#include "ui/controls/UIControl.h"

namespace shell {

// A message over everything when the connection is lost, or when the account is deleted or used on another
// device. Its button restarts the game.
class ConnectionErrorScreen : public ui::UIControl {
public:
    // These three do nothing if a screen is shown already. The callback runs when the screen has hidden.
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
