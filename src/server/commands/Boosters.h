#pragma once

#include <string_view>

#include "battle/levels/GameType.h"
#include "server/Call.h"

namespace server {

// Whether a player has activated energy x3 for the battles of a quest. It lasts until one that used it is
// over. Some modes have one quest, which needs no name.
bool HasEnergyX3(Call& call, battle::GameType mode, std::string_view quest = {});
void UseEnergyX3(Call& call, battle::GameType mode, std::string_view quest);

}  // namespace server
