#pragma once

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

// Reads the text of the table, which explains its own form, and adds its levels to those that stand already.
// The character database has to be there. Throws TableError.
void ReadTable(std::string_view text, Levels& levels);

}  // namespace levels
