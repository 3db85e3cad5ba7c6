#pragma once

#include <cstdint>
#include <string_view>

namespace battle {

// These read the numbers of configurations, whatever the locale. A text that is no such number gives 0.

int32_t ParseWhole(std::string_view text);
// Accepts a comma or a full stop as the decimal point.
float ParseDecimal(std::string_view text);

}  // namespace battle
