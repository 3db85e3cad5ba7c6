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

// By their names.
using Levels = std::map<std::string, std::shared_ptr<battle::QuestInfo>, std::less<>>;

// The campaign's levels that are written whole, from which others can be made.
Levels ReadWritten(const std::filesystem::path& folder);
// As the game reads it.
std::string WriteLevel(battle::QuestInfo& level);

// Reads the text of the table, which explains its own form, and adds its levels to those that stand already.
// The character database has to be there. Throws TableError.
void ReadTable(std::string_view text, Levels& levels);

}  // namespace levels
