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
    // The text in the table, from which a trait derives its own.
    std::string text;
    // The value for all levels. Empty for values such as "100*", which grow with the level.
    std::optional<battle::DataBase> typed;
    // The texts by level for the database, or a single one for all levels. Empty if it stores only "typed".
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
