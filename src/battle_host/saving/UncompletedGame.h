#pragma once

#include <optional>

#include "battle/levels/GameType.h"

namespace battle_host {

// Call this after the log-in. Continues the interrupted battle if the account still allows it, otherwise
// tells the player that it is gone. A battle that is over only sends its result again, and tutorial battles
// aren't continued. Returns the mode whose page has to be opened, or nullopt.
std::optional<battle::GameType> CheckAndLoadUncompletedGame();

}  // namespace battle_host
