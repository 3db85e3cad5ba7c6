#pragma once

#include <memory>
#include <string_view>

#include "battle/levels/ReplayInfo.h"

namespace battle {

// Reads a level, or the record of a battle, which has its level in "questInfo". Throws if the battle can't be
// played; "name" is the file's name for the message.
std::shared_ptr<ReplayInfo> ReadBattleRecord(std::string_view text, std::string_view name);

// Reads a command log in its text form.
Replay ReadCommandLog(std::string_view text, std::string_view name);

}  // namespace battle
