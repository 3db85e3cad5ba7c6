/*
 * Translates terms, writes dates as text and changes the case of words, in the language that the
 * engine has at the moment of the call. Dates first go through foundation::ToLocal(), and both the
 * day comparisons and the ICU formats then work on the shifted value. GetDateText() picks a
 * pattern by the result of GetTypeDay(). The formats are built on first use and kept for each
 * language until the program ends.
 */
#include "net/chat/Extensions.h"

#include <unicode/smpdtfmt.h>
#include <unicode/unistr.h>

#include <map>
#include <memory>

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "foundation/time/Clock.h"

namespace net::Extensions {
namespace {

using std::chrono::days;
using std::chrono::floor;

// The date formats of a language. Cached, because creating them takes up to 17 ms.
class DateFormats {
public:
    explicit DateFormats(const std::string& language) : locale(language.c_str()) {
        time.reset(icu::DateFormat::createTimeInstance(icu::DateFormat::kShort, locale));
        dateAndTime.reset(icu::DateFormat::createDateTimeInstance(icu::DateFormat::kShort,
                                                                  icu::DateFormat::kShort, locale));
        // foundation::ToLocal() has already shifted the dates given to these formats, so GMT keeps
        // ICU from shifting them again. adoptTimeZone() takes ownership, hence the clone.
        for (icu::DateFormat* format : {time.get(), dateAndTime.get()})
            if (format) format->adoptTimeZone(icu::TimeZone::getGMT()->clone());
        separator = FindSeparator();
    }

    std::string Format(base::DateTime date, const char* pattern) {
        // Cached under the pattern as the caller wrote it. The "/" in it stands for the language's
        // separator: with ".", "d/MM/y" becomes "d.MM.y".
        std::unique_ptr<icu::DateFormat>& format = patterns[pattern];
        if (!format) {
            UErrorCode error = U_ZERO_ERROR;
            format = std::make_unique<icu::SimpleDateFormat>(
                icu::UnicodeString::fromUTF8(pattern).findAndReplace("/", separator), locale, error);
            // The object exists even if ICU failed, so the error code decides. A null stays in the
            // map, and the next call tries again.
            if (U_FAILURE(error)) format = nullptr;
            if (format) format->adoptTimeZone(icu::TimeZone::getGMT()->clone());
        }
        return Write(format.get(), date);
    }

    // The format is null if ICU has no data for the language.
    static std::string Write(const icu::DateFormat* format, base::DateTime date) {
        if (!format) return {};
        const auto moment = floor<std::chrono::milliseconds>(foundation::ToLocal(date).time_since_epoch());
        icu::UnicodeString text;
        std::string utf8;
        format->format(static_cast<UDate>(moment.count()), text).toUTF8String(utf8);
        return utf8;
    }

    std::unique_ptr<icu::DateFormat> time, dateAndTime;

private:
    // Returns the character that separates day, month and year in this language.
    icu::UnicodeString FindSeparator() const {
        const std::unique_ptr<icu::DateFormat> shortDate(
            icu::DateFormat::createDateInstance(icu::DateFormat::kShort, locale));
        icu::UnicodeString pattern;
        if (const auto* simple = dynamic_cast<const icu::SimpleDateFormat*>(shortDate.get()))
            simple->toPattern(pattern);
        // The first separator in the pattern wins, so "dd.MM.yy" gives ".". Without a pattern the
        // loop finds nothing and "/" is returned.
        for (int32_t i = 0; i < pattern.length(); i++)
            if (const char16_t letter = pattern[i]; letter == u'.' || letter == u'-' || letter == u'/')
                return icu::UnicodeString(letter);
        return "/";
    }

    icu::Locale locale;
    icu::UnicodeString separator;
    std::map<std::string, std::unique_ptr<icu::DateFormat>, std::less<>> patterns;
};

DateFormats& Formats() {
    // Entries of a std::map don't move, so a returned reference stays valid when another language
    // is added.
    static std::map<std::string, DateFormats, std::less<>> all;
    const std::string& language = engine::Engine::Get().localization.GetLanguage();
    const auto known = all.find(language);
    return known != all.end() ? known->second : all.try_emplace(language, language).first->second;
}

icu::Locale CurrentLocale() { return {engine::Engine::Get().localization.GetLanguage().c_str()}; }

std::string Cased(icu::UnicodeString text) {
    std::string utf8;
    return text.toUTF8String(utf8);
}

}  // namespace

std::string GetMessage(std::string_view term) {
    const auto text = engine::Engine::Get().localization.Translate(term);
    return text && !text->empty() ? *text : std::string(term);
}

TypeDay GetTypeDay(base::DateTime date) {
    const base::DateTime now = foundation::ToLocal(foundation::Now());
    date = foundation::ToLocal(date);
    // Counts midnights, not hours: 23:50 and 00:10 are a day apart, though just 20 minutes have
    // passed.
    const auto apart = (floor<days>(now) - floor<days>(date)).count();
    if (apart == 0) return TypeDay::TODAY;
    if (apart == 1) return TypeDay::YESTERDAY;
    // This one compares elapsed time instead: a message from seven calendar days ago at 15:00
    // still counts at 14:00 today.
    if (now - date < days(7)) return TypeDay::WITHIN_A_WEEK;
    const auto yearOf = [](base::DateTime moment) {
        return std::chrono::year_month_day(floor<days>(moment)).year();
    };
    if (yearOf(now) == yearOf(date)) return TypeDay::THIS_YEAR;
    return apart > 365 ? TypeDay::OVER_A_YEAR : TypeDay::IN_A_YEAR;
}

// Puts year, month and day into decimal digits, so later days have higher keys: year 2024, month
// 3, day 7 gives 20240307.
int32_t GetDayKey(base::DateTime date) {
    const std::chrono::year_month_day day(floor<days>(foundation::ToLocal(date)));
    return static_cast<int>(day.year()) * 10'000 +
           static_cast<int32_t>(static_cast<unsigned>(day.month())) * 100 +
           static_cast<int32_t>(static_cast<unsigned>(day.day()));
}

std::string GetTimeText(base::DateTime date) { return DateFormats::Write(Formats().time.get(), date); }

std::string GetDateAndTimeText(base::DateTime date) {
    return DateFormats::Write(Formats().dateAndTime.get(), date);
}

std::string GetDateText(base::DateTime date, DateForm form) {
    // Unlike GetMessage(), this falls back to an English word instead of the term.
    const auto today = [](const char* term, const char* absent) {
        const auto text = engine::Engine::Get().localization.Translate(term);
        return text && !text->empty() ? *text : absent;
    };
    const bool isHeader = form == DateForm::Header;
    switch (GetTypeDay(date)) {
        case TypeDay::TODAY:
            return isHeader ? today("TIME_TODAY", "TODAY") : GetTimeText(date);
        case TypeDay::YESTERDAY:
            return isHeader ? today("TIME_YESTERDAY", "YESTERDAY") : Formats().Format(date, "EEEE");
        case TypeDay::WITHIN_A_WEEK:
            return Formats().Format(date, isHeader ? "EEE, d MMMM" : "EEEE");
        case TypeDay::THIS_YEAR:
            return Formats().Format(date, "d MMMM");
        // IN_A_YEAR and OVER_A_YEAR look alike here: both show the year.
        default:
            return Formats().Format(date, isHeader ? "d MMMM y" : "d/MM/y");
    }
}

// Case depends on the language: in Turkish, "I" becomes a dotless "ı".
std::string ToLower(std::string_view text) {
    return Cased(icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())})
                     .toLower(CurrentLocale()));
}

std::string FirstLetterToUpper(std::string_view text) {
    auto letters = icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())});
    // Steps over a whole code point, so a surrogate pair isn't cut in half. An empty text gives 0
    // and stays empty.
    const int32_t first = letters.moveIndex32(0, 1);
    icu::UnicodeString upper(letters, 0, first);
    return Cased(upper.toUpper(CurrentLocale()) + icu::UnicodeString(letters, first));
}

}  // namespace net::Extensions
