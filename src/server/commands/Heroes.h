#pragma once

#include <memory>

#include "battle/characters/Configs.h"
#include "server/Family.h"

namespace server {

// The player's heroes as the client takes them into battle, without places.
battle::Configs ReadHeroes(Call& call);
// What a hero is worth: he has to stand, and to strike.
int32_t PowerOf(const std::string& hero, int32_t level);
// Of all that a player has.
int32_t PowerOfHeroes(Call& call);

}  // namespace server
