/*
 * Checks the rounding of bits to bytes and the order of the comparisons in a clamp.
 */
#include "base/diagnostics/UdpMath.h"

#include <cmath>

namespace base {
namespace {

TEST(UdpMathTest, BytesRequiredRoundsUp) {
    // Adding 7 to INT32_MAX before dividing would overflow an int32_t; the right result is 2^28.
    for (auto [bits, bytes] : {std::pair(0, 0), {1, 1}, {8, 1}, {9, 2}, {INT32_MAX, 1 << 28}})
        EXPECT_EQ(UdpMath::BytesRequired(bits), bytes) << bits;
}

TEST(UdpMathTest, ClampTestsTheLowerBoundFirst) {
    EXPECT_EQ(UdpMath::Clamp(5, 0, 3), 3);
    EXPECT_EQ(UdpMath::Clamp(-1, 0, 3), 0);
    EXPECT_EQ(UdpMath::Clamp(2, 0, 3), 2);
    // The bounds are reversed here: 1 is below 5, so 5 is returned before the upper bound 3 is
    // looked at.
    EXPECT_EQ(UdpMath::Clamp(1, 5, 3), 5);
    EXPECT_TRUE(std::isnan(UdpMath::Clamp(NAN, 0, 3)));
}

}  // namespace
}  // namespace base
