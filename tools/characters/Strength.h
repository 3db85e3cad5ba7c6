#pragma once

#include <string>
#include <vector>

namespace characters {

// Returns the texts of a value that grows from "start" at level 0 to level 34, rounded down to three digits.
std::vector<std::string> StrengthByLevel(double start);

// Writes a number as the database's table by level does, with a decimal comma.
std::string LevelText(double number);

}  // namespace characters
