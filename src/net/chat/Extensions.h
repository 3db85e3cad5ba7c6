#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/text/DateTime.h"

// How the chat writes days, hours and the texts of its terms.
namespace net::Extensions {

// The term's text, or the term itself when there is none.
std::string GetMessage(std::string_view term);

enum class TypeDay { TODAY, YESTERDAY, WITHIN_A_WEEK, THIS_YEAR, IN_A_YEAR, OVER_A_YEAR };
// By the calendar on the player's wall.
TypeDay GetTypeDay(base::DateTime date);

// 20241231 for the last day of 2024.
int32_t GetDayKey(base::DateTime date);
// "11:08", as the player's language writes it.
std::string GetTimeText(base::DateTime date);
std::string GetDateAndTimeText(base::DateTime date);

// Above the messages of a day, or beside a conversation.
enum class DateForm { Header, List };
std::string GetDateText(base::DateTime date, DateForm form);

// Both as the player's language does it.
std::string ToLower(std::string_view text);
std::string FirstLetterToUpper(std::string_view text);

}  // namespace net::Extensions
