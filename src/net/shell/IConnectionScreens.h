#pragma once

#include <string>

#include "engine/core/Event.h"

namespace net {

// The screens for the connection to the server, and the restart of the game.
class IConnectionScreens {
public:
    virtual ~IConnectionScreens() = default;

    // Restarts the game: a new container, the connection, the log-in and the main scene.
    virtual void LoadMain() = 0;
    // Stops what is being loaded and shows the loading screen.
    virtual void OnDisconnect() = 0;
    // Shows or hides a small icon that warns of a silent server.
    virtual void ShowWarning(bool isShown) = 0;
    // These three do nothing if one of the screens is shown. "retry" is called when it is hidden.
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
