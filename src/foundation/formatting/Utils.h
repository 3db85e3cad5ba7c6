#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>
#include <string_view>

#include "base/text/DateTime.h"
#include "engine/graphics/Color.h"
#include "foundation/time/Clock.h"

// How the interface writes numbers, times and dates.
namespace foundation::Utils {

enum class TimeFormat { DayTime, HrMinSec, HrMin, MinSec, Hr72, DayTimeShort };
BOOST_DESCRIBE_ENUM(TimeFormat, DayTime, HrMinSec, HrMin, MinSec, Hr72, DayTimeShort)

// Shortens a number unless it is below baseLimit: 123456789 becomes "123M".
std::string FormatShortValue(int64_t number, int64_t baseLimit);

// "05:07" or "100:05:07". A negative span gives negative parts.
std::string FormatTimeSimple(TimeSpan span, TimeFormat format);
// The time until a moment. In the formats DayTime, DayTimeShort and Hr72, long times begin with the days.
std::string FormatTimeRemaining(base::DateTime date, TimeFormat format);
// The time since a moment, for example "2 h 1 m", and at least a minute.
std::string FormatTimeAgo(base::DateTime date);
// Writes "recently" for the last five minutes, the time of day for the last 24 hours, and else the date.
std::string FormatNearDate(base::DateTime date);

// Formats a colour as "#ff7f00ff". Its own opacity is replaced by "alpha".
std::string HexConverter(const engine::Color& color, float alpha);

// Returns what follows the last occurrence of a letter, or the whole text if there is none.
std::string_view TrimLastWord(std::string_view text, char letter);

}  // namespace foundation::Utils
