/*
 * Numbers, time spans, dates and colours become text here. The time functions split a span into
 * Parts, and the relative ones first subtract dates from the current time. Units, month names and
 * "recently" come from Terms, so the result depends on the language that is set at the time of the
 * call.
 */
#include "foundation/formatting/Utils.h"

#include <fmt/format.h>

#include <cmath>
#include <stdexcept>

#include "foundation/formatting/Terms.h"

namespace foundation::Utils {
namespace {

using namespace std::chrono;

// The components of a time span. Those of a negative span are negative.
struct Parts {
    // Integer division cuts towards zero, and each remainder leaves out the larger units. 90061
    // seconds give 1 day, 1 hour, 1 minute and 1 second, with 25 total hours, while -90 seconds
    // give -1 minute and -30 seconds.
    explicit Parts(TimeSpan span)
        : days(span / 24h),
          hours(span / 1h % 24),
          minutes(span / 1min % 60),
          seconds(span / 1s % 60),
          totalHours(span / 1h) {}

    int64_t days, hours, minutes, seconds, totalHours;
};

// Writes at least two digits, not counting the sign.
std::string Digits(int64_t number) { return fmt::format("{:0{}}", number, number < 0 ? 3 : 2); }

}  // namespace

// The number is cut, not rounded, and each unit is used until 100 of the next are reached:
// 99,999,999 gives "99999K", and 100,000,000 gives "100M". Negative numbers are written in full if
// baseLimit isn't negative.
std::string FormatShortValue(int64_t number, int64_t baseLimit) {
    if (number < baseLimit) return std::to_string(number);
    constexpr int64_t million = 1'000'000;
    const struct {
        int64_t below, unit;
        char letter;
    } steps[] = {{100 * million, 1000, 'K'},
                 {100'000 * million, million, 'M'},
                 {100 * million * million, 1000 * million, 'B'}};
    for (const auto& [below, unit, letter] : steps)
        if (number < below) return fmt::format("{}{}", number / unit, letter);
    return fmt::format("{}T", number / (million * million));
}

std::string FormatTimeSimple(TimeSpan span, TimeFormat format) {
    if (format < TimeFormat::DayTime || format > TimeFormat::DayTimeShort)
        throw std::invalid_argument(fmt::format("Invalid format time: {}", static_cast<int>(format)));
    const Parts time(span);
    // Under a minute, HrMin would show just zeros, so it switches to minutes and seconds: 42
    // seconds give "00:42".
    if (format == TimeFormat::MinSec || (format == TimeFormat::HrMin && span < 1min))
        return Digits(time.minutes) + ':' + Digits(time.seconds);
    const std::string text = Digits(time.totalHours) + ':' + Digits(time.minutes);
    return format == TimeFormat::HrMin ? text : text + ':' + Digits(time.seconds);
}

std::string FormatTimeRemaining(base::DateTime date, TimeFormat format) {
    const TimeSpan span = date - Now();
    const bool hasDays = format == TimeFormat::DayTime || format == TimeFormat::DayTimeShort;
    // Formats with days switch at 24 hours, and Hr72 at 72. A span of 30 hours shows 1 day and 6
    // hours in DayTime, but "30:00:00" in Hr72.
    if ((!hasDays && format != TimeFormat::Hr72) || span < (hasDays ? 24h : 72h))
        return FormatTimeSimple(span, format);
    const Parts time(span);
    std::string text =
        fmt::format("{}{} {}{}", time.days, Terms::Say("TIME_D"), time.hours, Terms::Say("TIME_H"));
    if (format != TimeFormat::DayTimeShort) text += fmt::format(" {}{}", time.minutes, Terms::Say("TIME_M"));
    return text;
}

std::string FormatTimeAgo(base::DateTime date) {
    TimeSpan span = Now() - date;
    // The minute is added whenever the minutes part is zero, not just for short spans: exactly 2
    // hours become 2 hours and 1 minute.
    if (Parts(span).minutes == 0) span += 1min;
    const Parts time(span);
    std::string text;
    if (time.days > 0) text += fmt::format("{} {} ", time.days, Terms::Say("TIME_D"));
    if (time.hours > 0) text += fmt::format("{} {} ", time.hours, Terms::Say("TIME_H"));
    if (time.minutes > 0) text += fmt::format("{} {}", time.minutes, Terms::Say("TIME_M"));
    return text;
}

std::string FormatNearDate(base::DateTime date) {
    const TimeSpan passed = Now() - date;
    // A date in the future gives a negative span and also counts as recent.
    if (passed < 5min) return Terms::Say("TIME_RECENTLY");

    const base::DateTime local = ToLocal(date);
    // This is local midnight, so the difference from it below is the local time of day.
    const auto day = floor<days>(local);
    if (passed < 24h) {
        const Parts time(local - day);
        return fmt::format(" {:02} :  {:02}", time.hours, time.minutes);
    }
    const year_month_day when(day);
    const std::string text =
        fmt::format("{} {}", static_cast<unsigned>(when.day()),
                    Terms::Say(fmt::format("TIME_MONTH_{}", static_cast<unsigned>(when.month()))));
    const year_month_day today(floor<days>(ToLocal(Now())));
    // Both years are taken in local time, and the year is left out if it is the current one.
    return when.year() == today.year() ? text : fmt::format("{} {}", text, static_cast<int>(when.year()));
}

std::string HexConverter(const engine::Color& color, float alpha) {
    std::string text = "#";
    // Each part must lie between 0 and 1 to give two digits. The product is cut, so 0.5 becomes
    // 127, or "7f".
    for (const float part : {color.r, color.g, color.b, alpha})
        text += fmt::format("{:02x}", static_cast<int>(part * 255));
    return text;
}

std::string_view TrimLastWord(std::string_view text, char letter) {
    // If the letter is missing, rfind returns npos, and adding 1 wraps to 0, which selects the
    // whole text.
    return text.substr(text.rfind(letter) + 1);
}

}  // namespace foundation::Utils
