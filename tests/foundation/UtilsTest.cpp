/*
 * Checks the text helpers of the formatting module, along with the touch query and the price
 * reader. The helpers take no engine as an argument, so a test that depends on time, language or
 * input first creates a local Engine and then sets its clock, offset, texts or events, which the
 * calls pick up. With the clock fixed, the expected texts are exact. Most inputs stand in tables
 * next to their results.
 */
#include "foundation/formatting/Utils.h"

#include <gtest/gtest.h>

#include "base/json/JsonDocument.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "foundation/SceneHelpers.h"
#include "foundation/account/PriceInfo.h"
#include "foundation/formatting/Terms.h"

namespace foundation {
namespace {

using namespace std::chrono;
using Utils::TimeFormat;

TEST(UtilsTest, LargeNumbersAreShort) {
    // A number below the limit is written in full. Otherwise it is divided by 1000, dropping the
    // fraction, until it is below: 123456789 gives 123456, which is still not under 100000, and
    // then 123, so "123M". The limit itself is already shortened.
    const struct {
        int64_t number, limit;
        const char* text;
    } cases[] = {{99999, 100000, "99999"},
                 {100000, 100000, "100K"},
                 {99999999, 100000, "99999K"},
                 {123456789, 100000, "123M"},
                 {99'999'999'999, 100000, "99999M"},
                 {100'000'000'000, 100000, "100B"},
                 {250'000'000'000'000, 100000, "250T"},
                 {12000, 10000, "12K"},
                 {-5, 10000, "-5"}};
    for (const auto& [number, limit, text] : cases)
        EXPECT_EQ(Utils::FormatShortValue(number, limit), text) << number;
}

TEST(UtilsTest, DatesKeepTheirSummerTime) {
    engine::Engine engine;
    // The offset falls from 2 hours to 1 at 01:00 UTC on this day. Three hours earlier it is 22:00
    // UTC and midnight in local time, which is winter - 1h.
    const base::DateTime winter = sys_days(2026y / 10 / 25) + 1h;
    engine.time.utcOffset = [winter](int64_t utc) {
        return (utc < (winter - base::MinDateTime).count() ? 2 : 1) * 3600 * engine::ticksPerSecond;
    };
    EXPECT_EQ(ToLocal(winter - 3h), winter - 1h);
    EXPECT_EQ(ToLocal(winter + 3h), winter + 4h);
    // The way back has to find the offset from the local time alone. Local times from winter + 1h
    // to winter + 2h occur twice and have no single answer, so the distances stay clear of them.
    for (const auto apart : {-24h, -3h, 3h, 24h})
        EXPECT_EQ(FromLocal(ToLocal(winter + apart)), winter + apart);
}

TEST(UtilsTest, TimesAreWrittenInManyWays) {
    engine::Engine engine;
    engine.localization.SetLanguage("en", {{"TIME_D", "d"},
                                           {"TIME_H", "h"},
                                           {"TIME_M", "m"},
                                           {"TIME_RECENTLY", "just now"},
                                           {"TIME_MONTH_12", "December"},
                                           {"TIME_MONTH_2", "February"}});
    const base::DateTime now = sys_days(2026y / 12 / 23) + 9h + 5min;
    engine.time.utcClock = [now] { return (now - base::MinDateTime).count(); };
    engine.time.utcOffset = [](int64_t) { return 3 * 3600 * engine::ticksPerSecond; };

    // The two texts differ only where whole days are split off: 53 hours are 2 * 24 + 5, so "2d 5h
    // 2m". With Hr72 that happens at 72:01 but not yet at 71:59. Hours run on past 24, MinSec
    // drops them, and in a negative span each part that isn't 0 carries its own sign.
    const struct {
        TimeSpan span;
        TimeFormat format;
        const char* simple;
        const char* remaining;
    } cases[] = {{100h + 5min + 7s, TimeFormat::HrMinSec, "100:05:07", "100:05:07"},
                 {100h + 5min + 7s, TimeFormat::HrMin, "100:05", "100:05"},
                 {100h + 5min + 7s, TimeFormat::MinSec, "05:07", "05:07"},
                 {42s, TimeFormat::HrMin, "00:42", "00:42"},
                 {71h + 59min, TimeFormat::Hr72, "71:59:00", "71:59:00"},
                 {72h + 1min, TimeFormat::Hr72, "72:01:00", "3d 0h 1m"},
                 {23h, TimeFormat::DayTime, "23:00:00", "23:00:00"},
                 {53h + 2min, TimeFormat::DayTime, "53:02:00", "2d 5h 2m"},
                 {53h + 2min, TimeFormat::DayTimeShort, "53:02:00", "2d 5h"},
                 {-5s, TimeFormat::MinSec, "00:-05", "00:-05"},
                 {-25h - 12s, TimeFormat::HrMinSec, "-25:00:-12", "-25:00:-12"}};
    for (const auto& [span, format, simple, remaining] : cases) {
        EXPECT_EQ(Utils::FormatTimeSimple(span, format), simple);
        // This one takes the end and not a span. Because the clock stands still, the difference is
        // exactly the span.
        EXPECT_EQ(Utils::FormatTimeRemaining(now + span, format), remaining);
    }
    // 6 stands for a value that no format handles, which throws and doesn't return some default
    // text.
    EXPECT_THROW(Utils::FormatTimeSimple(1s, static_cast<TimeFormat>(6)), std::invalid_argument);

    // Zero minutes are written as 1, even behind whole hours, while 7 minutes stay 7.
    EXPECT_EQ(Utils::FormatTimeAgo(now), "1 m");
    EXPECT_EQ(Utils::FormatTimeAgo(now - 2h), "2 h 1 m");
    EXPECT_EQ(Utils::FormatTimeAgo(now - 49h - 7min), "2 d 1 h 7 m");

    // Times are shown in local time, where now is 12:05. Six hours earlier is 06:05, and 22:00 UTC
    // on 3 February is already 01:00 on the 4th. The year is written for 2025 but not for the
    // current 2026.
    EXPECT_EQ(Utils::FormatNearDate(now - 4min), "just now");
    EXPECT_EQ(Utils::FormatNearDate(now - 6h), " 06 :  05");
    EXPECT_EQ(Utils::FormatNearDate(now - 48h), "21 December");
    EXPECT_EQ(Utils::FormatNearDate(sys_days(2025y / 2 / 3) + 22h), "4 February 2025");
}

TEST(UtilsTest, ATermWithoutATextIsSeenItselfAndWarnedOfOnce) {
    engine::Engine engine;
    std::vector<std::string> warnings;
    // The sink refers to the local list of warnings, so the previous sink has to be put back
    // before the test ends.
    const auto before = engine::SetLogSink([&](engine::LogLevel level, std::string_view text) {
        if (level == engine::LogLevel::Warning) warnings.emplace_back(text);
    });
    EXPECT_EQ(Terms::Say("GREETING"), "GREETING");
    EXPECT_TRUE(warnings.empty()) << "no warning before a language is set";

    engine.localization.SetLanguage("en", {{"GREETING", "Hello {name}"}});
    EXPECT_EQ(Terms::Say("GREETING"), "Hello {name}");
    EXPECT_EQ(Terms::Say("GREETING", "{name}", "Ann"), "Hello Ann");
    // These are four misses through both overloads, and together they may leave only one warning.
    for (int i = 0; i < 2; i++) {
        EXPECT_EQ(Terms::Say("FAREWELL"), "FAREWELL");
        EXPECT_EQ(Terms::Say("FAREWELL", "{name}", "Ann"), "FAREWELL");
    }
    EXPECT_EQ(warnings, std::vector<std::string>{"There is no term \"FAREWELL\""});
    engine::SetLogSink(before);
}

TEST(UtilsTest, Texts) {
    // 0.5 * 255 = 127.5 is cut to 7f. The alpha comes from the second argument, so the 0.3 of the
    // colour doesn't appear.
    EXPECT_EQ(Utils::HexConverter({1, 0.5f, 0, 0.3f}, 1), "#ff7f00ff");
    EXPECT_EQ(Utils::TrimLastWord("a.b.c", '.'), "c");
    EXPECT_EQ(Utils::TrimLastWord("abc", '.'), "abc");
}

TEST(SceneHelpersTest, AMouseButtonCountsWhenItGoesDown) {
    engine::Engine engine;
    using Kind = engine::WindowEvent::Kind;
    std::string seen;
    // The event is added before the step, so that the query sees it in that very frame. An empty
    // argument makes a frame without an event.
    const auto step = [&](std::optional<engine::WindowEvent> event) {
        if (event) engine.input.Add(*event);
        engine.Step(0.02f);
        seen += IsAnyTouchDetected() ? '1' : '0';
    };
    for (const int pointer : {-1, 0}) {
        step(engine::WindowEvent{.kind = Kind::PointerDown, .pointer = pointer});
        step({});
        step(engine::WindowEvent{.kind = Kind::PointerUp, .pointer = pointer});
        step({});
    }
    // Pointer -1, the mouse, counts only in the frame of its press: 1000. Pointer 0 counts from
    // its press up to and including the frame of its release: 1110.
    EXPECT_EQ(seen, "10001110");
}

TEST(PriceInfoTest, IsReadFromManyForms) {
    using enum PriceInfo::CurrencyType;
    // "value" goes before "v", and "price" before "value" even when it is no number, which gives
    // 0. An empty object is a price of 0 Gold.
    const struct {
        const char* text;
        PriceInfo price;
    } cases[] = {{R"({"t": 1, "curr": 2, "v": 7})", {Gems, 7}},
                 {R"({"price": "x", "value": 9})", {Gold, 0}},
                 {R"({"curr": 8, "value": 9, "v": 3})", {ChestKey, 9}},
                 {"{}", {Gold, 0}}};
    for (const auto& [text, price] : cases) {
        const base::JsonDocument document(text);
        EXPECT_TRUE(PriceInfo(document.Root()) == price) << text;
    }
    EXPECT_EQ(PriceInfo(Gems, 150).ToRichString(), "<sprite name=Gems>150");
    EXPECT_EQ(PriceInfo(Gems, 150).ToRichStringWithSpace(), "<sprite name=Gems> 150");
}

}  // namespace
}  // namespace foundation
