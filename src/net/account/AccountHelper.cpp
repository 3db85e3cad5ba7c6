/*
 * Converts server timestamps in two stages, so that the uncorrected time remains when the clock
 * correction can't be applied.
 */
#include "net/account/AccountHelper.h"

#include "base/json/JsonExtensions.h"
#include "net/account/Account.h"

namespace net::AccountHelper {

void GetLocalTime(const base::JsonValue& data, std::string_view key, base::DateTime& time) {
    // Marks a missing value; negative input is dropped in the same way.
    int64_t milliseconds = -1;
    GetLong(data, key, milliseconds);
    if (milliseconds < 0) return;
    base::DateTime moment;
    try {
        moment = base::UnixTimeToDateTime(milliseconds);
    } catch (const std::out_of_range&) {
        return;
    }
    // Stays in place if there is no account yet or the corrected time leaves the DateTime range.
    time = moment;
    if (!Account::Instance) return;
    Account::Instance->CorrectTime(moment);
    if (moment >= base::MinDateTime && moment <= base::MaxDateTime) time = moment;
}

base::DateTime GetLocalTime(const base::JsonValue& data, std::string_view key) {
    base::DateTime time = base::MinDateTime;
    GetLocalTime(data, key, time);
    return time;
}

}  // namespace net::AccountHelper
