/*
 * Keeps the throw out of line, so callers contain just a call.
 */
#include "base/diagnostics/ILHelper.h"

#include <stdexcept>

namespace base::ILHelper {

void ArrayOutOfRange() { throw std::out_of_range("Array index out of range"); }

}  // namespace base::ILHelper
