#pragma once

#include <cstdint>
#include <string_view>

namespace battle {

// These read the numbers of configurations, whatever the locale. A text that is no such number gives 0.

int32_t ParseWhole(std::string_view text);
// With a comma or a full stop before the fraction.
float ParseDecimal(std::string_view text);

}  // namespace battle
