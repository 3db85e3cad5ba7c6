#pragma once

#include <string>

#include "engine/core/Event.h"

namespace net {

// What the player sees of the link, and the start that leads back to it.
class IConnectionScreens {
public:
    virtual ~IConnectionScreens() = default;

    // Runs the start again: a fresh container, the link, the log-in, the main scene.
    virtual void LoadMain() = 0;
    // Stops what is being loaded and shows the loading screen.
    virtual void OnDisconnect() = 0;
    // The small sign that the server is silent.
    virtual void ShowWarning(bool isShown) = 0;
    // These do nothing while one of them is up. The retry runs when the screen has hidden.
    virtual void ShowConnectionError(engine::Event<> retry) = 0;
    virtual void ShowDoubleLogin(engine::Event<> retry) = 0;
    virtual void ShowAccountDeleted(engine::Event<> retry) = 0;
    // Takes them away at once.
    virtual void ClearErrors() = 0;
    // The player needs a newer version, which the address leads to.
    virtual void ShowWrongVersion(const std::string& address) = 0;
    // A message, and the log-in dialog.
    virtual void ShowLogInRefused() = 0;
};

}  // namespace net
