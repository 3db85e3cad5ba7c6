#pragma once

#include "math/FPLut.h"

namespace math {

// Computes all tables at the first call, in a few milliseconds, and keeps them. Only sums, products and the
// exact square root are used, so that every machine gets the same tables, whatever its C library makes of a
// sine.
std::optional<LutBytes> MakeLut(const std::string& name);

}  // namespace math
