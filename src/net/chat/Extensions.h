#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/text/DateTime.h"

// Formats dates, times and terms for the chat.
namespace net::Extensions {

// Returns the text of a term in the player's language, or the term itself if there is none.
std::string GetMessage(std::string_view term);

enum class TypeDay { TODAY, YESTERDAY, WITHIN_A_WEEK, THIS_YEAR, IN_A_YEAR, OVER_A_YEAR };
// Returns how long ago the date was, in calendar days of the player's time zone.
TypeDay GetTypeDay(base::DateTime date);

// Returns the local date as a number: 20241231 for the last day of 2024.
int32_t GetDayKey(base::DateTime date);
// The time in the format of the player's language, such as "11:08".
std::string GetTimeText(base::DateTime date);
std::string GetDateAndTimeText(base::DateTime date);

// Header is used above the messages of a day, List beside a conversation.
enum class DateForm { Header, List };
std::string GetDateText(base::DateTime date, DateForm form);

// These two follow the rules of the player's language.
std::string ToLower(std::string_view text);
std::string FirstLetterToUpper(std::string_view text);

}  // namespace net::Extensions
