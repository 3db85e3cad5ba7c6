#pragma once

#include <string_view>

namespace base::Assert {

// Documents a precondition for the reader. Nothing is checked at run time.
constexpr void Check(bool /*condition*/) {}
constexpr void Check(bool /*condition*/, std::string_view /*error*/) {}

}  // namespace base::Assert
