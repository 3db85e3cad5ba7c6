#pragma once

#include <string>

#include "engine/routines/Routine.h"

// Starts and restarts the game.
namespace shell::ScreenLoadUtils {

// The link with which the system opened the program. It may contain a log-in, and is used once.
inline std::string openingLink;

// Starts the game from any state: creates the services, connects, logs in and loads the main scene.
void LoadMain();

// Lets the player choose another log-in after the server has refused the current one.
void ChangeLogIn();

// Uses the log-in in the opening link: "zelvan://login?" + log-in + "?" + password. Asks first if there is a
// log-in already, because any web page can contain such a link.
engine::Routine ProcessLoginDeeplink();

}  // namespace shell::ScreenLoadUtils
