#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "../TableText.h"
#include "battle/characters/DataBase.h"
#include "battle/characters/Parameter.h"

namespace characters {

using tables::TableError;

struct Value {
    int line = 0;
    // For every level alike. Absent for a strength.
    std::optional<battle::DataBase> typed;
    // The text of each level. One stands for all levels, none for a value that isn't in the table by level.
    std::vector<std::string> levels;
};

struct Character {
    std::string name;
    int line = 0;
    std::map<battle::Parameter, Value> values;
};

// Reads the text of the table, which explains its own form. Throws TableError.
std::vector<Character> ReadTable(std::string_view text);

}  // namespace characters
