#pragma once

#include <string>

#include "engine/routines/Routine.h"

// How the game starts, and starts again.
namespace shell::ScreenLoadUtils {

// With which the system opened the program. It may hold a log-in, and is used once.
inline std::string openingLink;

// From any state: a fresh container, the link, the log-in, the main scene.
void LoadMain();

// The server knows another password, or nobody of that name: the player chooses how to go on.
void ChangeLogIn();

// Takes the log-in of the opening link: "zelvan://login?" + log-in + "?" + password. Any page can hold one,
// so whoever is logged in already is asked before.
engine::Routine ProcessLoginDeeplink();

}  // namespace shell::ScreenLoadUtils
