#pragma once

#include <memory>

#include "battle/characters/Configs.h"
#include "server/Family.h"

namespace server {

// The player's heroes as the client takes them into battle, without places.
battle::Configs ReadHeroes(Call& call);

}  // namespace server
