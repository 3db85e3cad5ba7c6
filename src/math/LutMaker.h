#pragma once

#include "math/FPLut.h"

namespace math {

// Computes all tables at the first call, in a few milliseconds, and keeps them. Uses only sums, products and
// the exact square root, because the sine of the C library differs between machines.
std::optional<LutBytes> MakeLut(const std::string& name);

}  // namespace math
