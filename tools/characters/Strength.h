#pragma once

#include <string>
#include <vector>

namespace characters {

// Returns the texts of a strength from level 0 to 34, rounded down to three digits.
std::vector<std::string> StrengthByLevel(double start);

// Writes a number as the tables by level do, with a decimal comma.
std::string LevelText(double number);

}  // namespace characters
