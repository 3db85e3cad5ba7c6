/*
 * Checks the seeded random generator and the distribution that raises a chance after each miss.
 * The expected sequences and state words are fixed, because whoever shares a seed must draw the
 * same numbers. A draw more or less would shift everything that follows, so the tests also compare
 * the state.
 */
#include <array>
#include <vector>

#include "math/FastRandom.h"
#include "math/PseudoRandomDistribution.h"

namespace math {
namespace {

using Words = std::array<uint32_t, 4>;

Words StateOf(const FastRandom& random) { return {random.seed, random.y, random.z, random.w}; }

TEST(FastRandomTest, GivesTheSameSequenceForASeed) {
    FastRandom random(42);
    for (int expected : {30, 71, 90, 58, 78, 85}) EXPECT_EQ(random.GetRandom(100), expected);
    // The state shows that six numbers took the expected steps, even if the results above were
    // scaled alike by other code.
    EXPECT_EQ(StateOf(random), (Words{3082929838, 4072889906, 3176243126, 1129727885}));

    FastRandom ranged(42);
    for (int expected : {2, 4, 8, 8, 8, 2, 8, 8}) EXPECT_EQ(ranged.GetRandom(0, 10), expected);
    EXPECT_EQ(ranged.GetRandom(3, FP(3.5)), 3);
}

TEST(FastRandomTest, DrawsNothingFromAnEmptyRange) {
    FastRandom random(42);
    EXPECT_EQ(random.GetRandom(0), 0);
    // The result is 0 and not the lower bound 5, and the state doesn't move. GetRandomOne below
    // also gives 0 but does take a step.
    EXPECT_EQ(random.GetRandom(5, 5), 0);
    EXPECT_EQ(StateOf(random), StateOf(FastRandom(42)));
    EXPECT_EQ(random.GetRandomOne(), 0);
    EXPECT_EQ(random.w, 273412830);
}

TEST(PseudoRandomDistributionTest, FindsTheConstantOfAChance) {
    struct Chance {
        int64_t chance, constant;
    };
    for (auto [chance, constant] :
         {Chance{16384, 5554}, {6553, 966}, {32768, 19799}, {65536, 65535}, {0, 0}}) {
        // An int64_t is taken as a raw value, so 16384 is a chance of 0.25 and 65536 is certainty.
        EXPECT_EQ(PseudoRandomDistribution::CValueFromPValue(FP(chance)).RawValue, constant) << chance;
    }
    EXPECT_EQ(PseudoRandomDistribution::PValueFromCValue(0), 0);
}

TEST(PseudoRandomDistributionTest, EachMissRaisesTheNextChance) {
    PseudoRandomDistribution distribution(FP::_0_25);
    std::vector<bool> hits;
    for (int i = 0; i < 6; i++) hits.push_back(distribution.Next(FP::_0_20));
    // The constant for 0.25 is 5554 and the roll 0.20 is 13107. The chance grows from 5554 to
    // 11108 and 16662, which is the first above the roll, so every third try hits and sets
    // progress back to 1.
    EXPECT_EQ(hits, (std::vector{false, false, true, false, false, true}));
    EXPECT_EQ(distribution.progress, 1);
}

}  // namespace
}  // namespace math
