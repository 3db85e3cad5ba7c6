/*
 * Shortens FP::FromRaw for tests: Raw(65536) is 1.
 */
#pragma once

#include "math/FP.h"

namespace math {

constexpr FP Raw(int64_t raw) { return FP::FromRaw(raw); }

}  // namespace math
