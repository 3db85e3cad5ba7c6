#pragma once

#include <string>
#include <vector>

namespace characters {

// The texts of a strength from level 0 to 34. They keep three digits.
std::vector<std::string> StrengthByLevel(double start);

// As the tables by level write it: with a decimal comma.
std::string LevelText(double number);

}  // namespace characters
