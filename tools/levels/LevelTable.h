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

// Reads the hand-written levels of the campaign, which the table may copy and change.
Levels ReadWritten(const std::filesystem::path& folder);
// Returns the JSON text of a level.
std::string WriteLevel(battle::QuestInfo& level);

// Reads the text of the table, which explains its own form, and adds its levels to "levels". The characters
// have to be loaded. Throws TableError.
void ReadTable(std::string_view text, Levels& levels);

}  // namespace levels
