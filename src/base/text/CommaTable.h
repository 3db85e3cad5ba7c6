#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace base {

// Parses comma-separated values (CSV) into rows of cells. Line ends inside quoted cells become "\n". Throws
// std::runtime_error for a quote that is never closed, and names its line. Also throws for more than two
// megabytes, because tables may be downloaded.
std::vector<std::vector<std::string>> ReadCommaTable(std::string_view text);

}  // namespace base
