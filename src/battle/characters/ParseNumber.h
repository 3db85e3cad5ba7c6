#pragma once

#include <cstdint>
#include <string_view>

namespace battle {

// These two parse numbers from data files, in the same way in every locale. They return 0 for invalid text.

int32_t ParseWhole(std::string_view text);
// Accepts a comma or a full stop as the decimal point.
float ParseDecimal(std::string_view text);

}  // namespace battle
