#pragma once

#include <memory>
#include <string_view>

#include "battle/levels/ReplayInfo.h"

namespace battle {

// Reads a level, or the record of a battle: an object with "questInfo" and what a level doesn't hold. Refuses
// what can't be played. The name is that of the file, for the refusal.
std::shared_ptr<ReplayInfo> ReadBattleRecord(std::string_view text, std::string_view name);

// Reads a command log in its text form.
Replay ReadCommandLog(std::string_view text, std::string_view name);

}  // namespace battle
