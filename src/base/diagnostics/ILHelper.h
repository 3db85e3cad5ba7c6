#pragma once

namespace base::ILHelper {

// Reports an index outside a store. Never returns.
[[noreturn]] void ArrayOutOfRange();

}  // namespace base::ILHelper
