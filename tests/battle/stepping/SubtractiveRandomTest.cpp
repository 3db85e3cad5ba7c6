/*
 * Compares the generator with fixed numbers for ordinary and extreme seeds, then checks its
 * bounds. A generator carries its state from draw to draw, so the order of the calls within a test
 * matters.
 */
#include "battle/stepping/SubtractiveRandom.h"

#include <stdexcept>
#include <vector>

namespace battle {
namespace {

TEST(SubtractiveRandomTest, GivesTheNumbersOfRecordedBattles) {
    struct Sequence {
        int32_t seed;
        std::vector<int32_t> numbers;
    };
    // The sign of a seed has no effect, as 42 and -42 show. INT32_MIN has no positive counterpart
    // in 32 bits and shares its sequence with INT32_MAX.
    for (const auto& [seed, numbers] : {
             Sequence{0, {72, 81, 76, 55, 20, 55, 90, 44}},
             {1, {24, 11, 46, 77, 65, 43, 35, 94}},
             {42, {66, 14, 12, 52, 16, 26, 72, 51}},
             {-42, {66, 14, 12, 52, 16, 26, 72, 51}},
             // With this seed the numbers overflow while the table is filled.
             {2000000000, {10, 99, 72, 72, 73, 92, 8, 7}},
             {INT32_MAX, {72, 81, 76, 55, 20, 55, 90, 44}},
             {INT32_MIN, {72, 81, 76, 55, 20, 55, 90, 44}},
         }) {
        SubtractiveRandom random(seed);
        for (int32_t number : numbers) EXPECT_EQ(random.Next(100), number) << seed;
    }

    SubtractiveRandom whole(INT32_MAX);
    for (int32_t number : {1559595546, 1755192844, 1649316172, 1198642031}) EXPECT_EQ(whole.Next(), number);
    for (int i = 0; i < 995; i++) whole.Next();
    EXPECT_EQ(whole.Next(), 1295831522);
}

TEST(SubtractiveRandomTest, StaysWithinItsBounds) {
    SubtractiveRandom random(1);
    EXPECT_EQ(random.Next(-100, 0), 24 - 100);
    // An empty range still uses up a number: 11 and 46 go to the next two calls, which leaves 77.
    EXPECT_EQ(random.Next(7, 7), 7);
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_THROW(random.Next(-1), std::invalid_argument);
    EXPECT_THROW(random.Next(8, 7), std::invalid_argument);
    // Refused draws take nothing from the sequence.
    EXPECT_EQ(random.Next(100), 77);
}

}  // namespace
}  // namespace battle
