#pragma once

namespace math::ILHelper {

// Reports an index outside a store. Never returns.
[[noreturn]] void ArrayOutOfRange();

}  // namespace math::ILHelper
