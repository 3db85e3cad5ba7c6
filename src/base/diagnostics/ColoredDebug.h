#pragma once

#include <string_view>

namespace base::ColoredDebug {

// Marks an event of interest for debugging. The message isn't logged.
constexpr void LogGreenText(std::string_view /*message*/) {}

}  // namespace base::ColoredDebug
