#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"

namespace shell {

// Loads newer texts than those shipped with the game, from an address that the server sends.
struct LocalizationLoader {
    // Called at the start. Imports the texts stored by this version of the game, and sets the language.
    static void ImportStored();
    // Called after each log-in. Downloads the texts if their address has changed or isForced is set. Without
    // an address the game returns to the shipped texts.
    static void CheckLocalizationFile(bool isForced = false);
    // Downloads and imports a table, then calls back with it.
    static engine::Routine Import_CSV(std::string url, engine::Event<const std::string&> success = {});
};

}  // namespace shell
