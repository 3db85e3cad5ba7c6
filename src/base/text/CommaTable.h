#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace base {

// The cells of a table in comma-separated form, line by line. Quotes stand around those with commas, quotes
// or line ends in them, which are "\n" whatever they were. Throws std::runtime_error with the line of a quote
// that is never closed, and for more than two megabytes: they come from the web, too.
std::vector<std::vector<std::string>> ReadCommaTable(std::string_view text);

}  // namespace base
