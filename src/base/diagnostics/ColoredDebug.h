#pragma once

#include <string_view>

namespace base::ColoredDebug {

// Documents an event for the reader. Nothing is logged.
constexpr void LogGreenText(std::string_view /*message*/) {}

}  // namespace base::ColoredDebug
