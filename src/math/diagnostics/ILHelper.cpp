/*
 * Throws std::out_of_range on behalf of code that detects a bad index.
 */
#include "math/diagnostics/ILHelper.h"

#include <stdexcept>

namespace math::ILHelper {

void ArrayOutOfRange() { throw std::out_of_range("Array index out of range"); }

}  // namespace math::ILHelper
