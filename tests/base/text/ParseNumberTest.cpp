/*
 * Checks that ParseNumber gives a value only if the whole text is a number that fits the type.
 */
#include "base/text/ParseNumber.h"

#include <gtest/gtest.h>

#include <cstdint>

namespace {

using base::ParseNumber;

TEST(ParseNumberTest, OnlyAWholeTextIsANumber) {
    EXPECT_EQ(ParseNumber<int32_t>("-42"), -42);
    EXPECT_EQ(ParseNumber<double>("0.5"), 0.5);
    EXPECT_EQ(ParseNumber<uint32_t>("ff8000", 16), 0xFF8000);
    // 4294967296 is 2^32, too large for an int32_t, and must not wrap around to 0.
    for (const std::string_view text : {"", " 1", "1 ", "+1", "1.5", "4294967296", "one"})
        EXPECT_FALSE(ParseNumber<int32_t>(text)) << text;
    EXPECT_FALSE(ParseNumber<uint16_t>("-1"));
}

}  // namespace
