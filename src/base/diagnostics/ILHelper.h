#pragma once

namespace base::ILHelper {

// Throws std::out_of_range.
[[noreturn]] void ArrayOutOfRange();

}  // namespace base::ILHelper
