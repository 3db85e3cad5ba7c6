/*
 * Draws 1000 values to show that RandomInt leaves out its upper end unless both ends are equal,
 * and that RandomFloat stays within its ends.
 */
#include "engine/core/Random.h"

#include <gtest/gtest.h>

#include <set>

namespace engine {
namespace {

TEST(RandomTest, StaysInItsRangeAndReachesAllOfIt) {
    std::set<int> seen;
    for (int i = 0; i < 1000; ++i) {
        seen.insert(RandomInt(2, 5));
        const float value = RandomFloat(-1, 1);
        EXPECT_TRUE(value >= -1 && value <= 1);
    }
    EXPECT_EQ(seen, (std::set{2, 3, 4}));
    EXPECT_EQ(RandomInt(7, 7), 7);
}

}  // namespace
}  // namespace engine
