#include "base/text/TextOf.h"

#include <fmt/format.h>

namespace base {

// std::to_string would only write six decimals, and use the decimal point of the locale.
std::string TextOf(float number) { return fmt::format("{}", number); }
std::string TextOf(double number) { return fmt::format("{}", number); }

}  // namespace base
