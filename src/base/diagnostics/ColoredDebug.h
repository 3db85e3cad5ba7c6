#pragma once

#include <string_view>

namespace base::ColoredDebug {

// Marks a moment worth seeing while debugging. Shown nowhere.
constexpr void LogGreenText(std::string_view /*message*/) {}

}  // namespace base::ColoredDebug
