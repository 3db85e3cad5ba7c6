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

// 123456789 becomes "123M" from the limit on. Resources use 100,000, power values 10,000.
std::string FormatShortValue(int64_t number, int64_t baseLimit);

// "05:07" or "100:05:07". A negative span gives negative parts.
std::string FormatTimeSimple(TimeSpan span, TimeFormat format);
// The time until a moment; long ones in days, hours and minutes.
std::string FormatTimeRemaining(base::DateTime date, TimeFormat format);
// "2 h 1 m": at least a minute.
std::string FormatTimeAgo(base::DateTime date);
// That it was just now, the time of a day ago at most, or the day.
std::string FormatNearDate(base::DateTime date);

// "#ff7f00ff", with an opacity of its own.
std::string HexConverter(const engine::Color& color, float alpha);

// What follows the last such letter; the whole text without one.
std::string_view TrimLastWord(std::string_view text, char letter);

}  // namespace foundation::Utils
