#include "base/text/TextOf.h"

#include <fmt/format.h>

namespace base {

// std::to_string would cut the digits, and ask the locale for the decimal point.
std::string TextOf(float number) { return fmt::format("{}", number); }
std::string TextOf(double number) { return fmt::format("{}", number); }

}  // namespace base
