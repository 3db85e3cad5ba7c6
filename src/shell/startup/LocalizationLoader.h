#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"

namespace shell {

// Newer texts than the shipped ones, from an address that the server names.
struct LocalizationLoader {
    // At the program's start: those that this version of the game has loaded last, in the player's language.
    static void ImportStored();
    // After each log-in. An address whose table is here already causes no request, unless it is forced.
    // Without any the game speaks as it was shipped.
    static void CheckLocalizationFile(bool isForced = false);
    // Calls back with the table once the game speaks by it.
    static engine::Routine Import_CSV(std::string url, engine::Event<const std::string&> success = {});
};

}  // namespace shell
