#pragma once

#include "server/commands/Battles.h"

namespace server {

// Whether a quest is a level of the adventure.
bool IsAdventure(std::string_view quest);
void CompleteAdventure(Call& call, const Battle& battle, const Result& result);

}  // namespace server
