#pragma once

#include <chrono>
#include <cstdint>
#include <ratio>

namespace base {

// A moment in UTC, in ticks of 100 ns: nanoseconds can't hold the year 1.
using DateTime = std::chrono::sys_time<std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>>;

// The first moment of the year 1, which stands for "never" in many fields, and the last of the year 9999.
inline constexpr DateTime MinDateTime = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
inline constexpr DateTime MaxDateTime =
    std::chrono::sys_days(std::chrono::year(10000) / 1 / 1) - DateTime::duration(1);

}  // namespace base
