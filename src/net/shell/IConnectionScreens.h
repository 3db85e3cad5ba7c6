#pragma once

#include <string>

#include "engine/core/Event.h"

namespace net {

// The screens for the connection to the server, and the restart of the game.
class IConnectionScreens {
public:
    virtual ~IConnectionScreens() = default;

    // Restarts the game: creates a new IoC container, connects, logs in and loads the main scene.
    virtual void LoadMain() = 0;
    // Stops what is being loaded and shows the loading screen.
    virtual void OnDisconnect() = 0;
    // Shows or hides a small icon that warns of a silent server.
    virtual void ShowWarning(bool isShown) = 0;
    // Only one of these three screens can be open; further calls are ignored. "retry" is called on closing.
    virtual void ShowConnectionError(engine::Event<> retry) = 0;
    virtual void ShowDoubleLogin(engine::Event<> retry) = 0;
    virtual void ShowAccountDeleted(engine::Event<> retry) = 0;
    // Removes these screens without animation.
    virtual void ClearErrors() = 0;
    // Tells the player to update the game. The address leads to the new version.
    virtual void ShowWrongVersion(const std::string& address) = 0;
    // Shows a message and the log-in dialog.
    virtual void ShowLogInRefused() = 0;
};

}  // namespace net
