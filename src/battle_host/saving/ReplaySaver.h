#pragma once

#include <optional>

#include "battle_host/saving/TempReplay.h"

namespace battle_host::ReplaySaver {

// Keeps the battle that runs, or whose result isn't answered yet, if there is one that the player would miss.
// It is on disk when this returns.
void AddReplay();
void RemoveReplay();
// An update has ended it. True when the player was in the middle of one.
bool RemoveOlderReplay();
// What was kept for this account by this version. Both need a player who is logged in.
bool HasReplay();
std::optional<TempReplay> GetReplay();

}  // namespace battle_host::ReplaySaver
