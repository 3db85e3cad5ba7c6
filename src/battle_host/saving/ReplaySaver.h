#pragma once

#include <optional>

#include "battle_host/saving/TempReplay.h"

namespace battle_host::ReplaySaver {

// Saves the current battle if it can be continued, or if the server hasn't replied to its result yet. The
// battle is on disk when this returns.
void AddReplay();
void RemoveReplay();
// Removes a battle that was interrupted in another version. Returns whether there was one.
bool RemoveOlderReplay();
// These two look for a battle that this version has saved for this account. The player has to be logged in.
bool HasReplay();
std::optional<TempReplay> GetReplay();

}  // namespace battle_host::ReplaySaver
