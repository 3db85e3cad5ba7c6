#pragma once

#include <optional>

#include "battle/levels/GameType.h"

namespace battle_host {

// After the log-in: goes on with the battle that was interrupted, if the account still has a place for it;
// else the player reads that it is gone. One that is over only reports its result again. The tutorial's
// battles begin anew. Gives its mode, whose page belongs behind it, or none when nothing goes on.
std::optional<battle::GameType> CheckAndLoadUncompletedGame();

}  // namespace battle_host
