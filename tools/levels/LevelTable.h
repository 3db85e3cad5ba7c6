#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "../TableText.h"
#include "battle/levels/QuestInfo.h"

namespace levels {

using tables::TableError;

// Levels by name.
using Levels = std::map<std::string, std::shared_ptr<battle::QuestInfo>, std::less<>>;

// The tables of the campaign's levels, in the order in which they are read, because a level may copy any
// other before it. In assets/levels/, with the ending ".txt".
constexpr std::string_view tableNames[] = {"forest", "elf_forest", "dust", "swamp", "snow", "lava"};

// Reads the hand-written levels of the campaign, which the tables may copy and change.
Levels ReadWritten(const std::filesystem::path& folder);
// Returns the JSON text of a level.
std::string WriteLevel(battle::QuestInfo& level);

// Reads the text of a table and adds its levels to "levels". assets/levels/README.md explains the format. The
// characters have to be loaded. Throws TableError.
void ReadTable(std::string_view text, Levels& levels);

}  // namespace levels
