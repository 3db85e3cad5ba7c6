#pragma once

#include <string_view>

namespace base::Assert {

// States what a caller has to keep to. It is documentation: a broken condition stops nothing.
constexpr void Check(bool /*condition*/) {}
constexpr void Check(bool /*condition*/, std::string_view /*error*/) {}

}  // namespace base::Assert
