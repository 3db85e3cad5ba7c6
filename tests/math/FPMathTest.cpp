/*
 * Checks the fixed-point functions for angles, roots, rounding, interpolation and powers, down to
 * the last bit. An FP has 16 fractional bits, so 65536 is 1 and 205887 is Pi, and most expected
 * values are such raw numbers. Sine, cosine, arc cosine and root read lookup tables, which
 * Tables.h loads before the first test runs. Many cases pin down a rounding or an edge that other
 * code may already rely on.
 */
#include "math/FPMath.h"

#include <array>
#include <stdexcept>

#include "math/Raw.h"
#include "math/Tables.h"

namespace math {
namespace {

struct Case {
    const char* name;
    FP result;
    int64_t expected;
};

// Comparing raw values lets a case expect a single unit more or less and shows that unit when it
// fails.
void ExpectEach(std::initializer_list<Case> cases) {
    for (const Case& c : cases) EXPECT_EQ(c.result.RawValue, c.expected) << c.name;
}

TEST(FPMathTest, AnglesFoldIntoTheTables) {
    // Angles are brought between -Pi and Pi by whole turns of 2 * 205887 = 411774. So 411784
    // becomes 10, and -205888 becomes 205886, one unit below Pi, whose sine is 1. An arc cosine
    // outside -1 to 1 returns the smallest number and doesn't throw.
    ExpectEach({
        {"a whole turn later", FPMath::Sin(Raw(411784)), 10},
        {"just below -Pi", FPMath::Sin(Raw(-205888)), 1},
        {"just above Pi", FPMath::Sin(Raw(205888)), -1},
        {"many turns back", FPMath::Sin(Raw(-411774 * 5 - 10)), -10},
        {"the greatest angle", FPMath::Sin(FP::MaxValue), FPMath::Sin(Raw(INT64_MAX % 411774)).RawValue},
        {"cosine of 0", FPMath::Cos(0), 65536},
        {"cosine above Pi", FPMath::Cos(Raw(300000)), FPMath::Cos(Raw(111774)).RawValue},
        {"cosine below -Pi", FPMath::Cos(Raw(-300000)), FPMath::Cos(Raw(111774)).RawValue},
        {"90 degrees", FP::GetDegree90(), 65536},
        {"arc cosine of 1", FPMath::Acos(1), 0},
        {"arc cosine of -1", FPMath::Acos(-1), 205887},
        {"arc cosine above 1", FPMath::Acos(Raw(65537)), INT64_MIN},
        {"arc cosine of the greatest", FPMath::Acos(FP::MaxValue), INT64_MIN},
    });
}

TEST(FPMathTest, SquareRootsScaleByPowersOfFour) {
    // A number beyond the table is divided by 4 until it fits, and its root is doubled each time.
    // 16 becomes 4, so the root is 2 * 131071 = 262142. Three units more are lost in the division
    // and give the same entry. With four units more the quotient is just past the table, is
    // divided again and gives 4 * 65536 = 262144.
    ExpectEach({
        {"0", FPMath::Sqrt(0), 0},
        {"the smallest", FPMath::Sqrt(Raw(1)), 256},
        {"below 1", FPMath::Sqrt(FP(0.5625)), 49151},
        {"1", FPMath::Sqrt(1), 65536},
        {"4 shares the last entry", FPMath::Sqrt(4), 131071},
        {"16 too", FPMath::Sqrt(16), 262142},
        {"and what rounds down to it", FPMath::Sqrt(FP(16) + Raw(3)), 262142},
        {"the next is exact again", FPMath::Sqrt(FP(16) + Raw(4)), 262144},
        {"25", FPMath::Sqrt(25), 5 * 65536},
        {"the greatest", FPMath::Sqrt(FP::MaxValue), 777472966656},
    });
    EXPECT_THROW(FPMath::Sqrt(Raw(-1)), std::out_of_range);
}

TEST(FPMathTest, RoundsHalvesUp) {
    struct Rounding {
        FP number;
        int rounded, floor, ceiling;
    };
    // Halves go up and not away from 0, so -2.5 becomes -2 and -0.5 becomes 0. Raw 32767 is one
    // unit below a half, and raw -1 has the floor -1 although it rounds to 0.
    for (const Rounding& r : {
             Rounding{FP(2.5), 3, 2, 3},
             Rounding{FP(-2.5), -2, -3, -2},
             Rounding{FP(-0.5), 0, -1, 0},
             Rounding{FP(0.5), 1, 0, 1},
             Rounding{Raw(32767), 0, 0, 1},
             Rounding{Raw(-1), 0, -1, 0},
             Rounding{7, 7, 7, 7},
         }) {
        EXPECT_EQ(FPMath::RoundToInt(r.number), r.rounded) << r.number.ToString();
        EXPECT_EQ(FPMath::FloorToInt(r.number), r.floor) << r.number.ToString();
        EXPECT_EQ(FPMath::CeilToInt(r.number), r.ceiling) << r.number.ToString();
        EXPECT_EQ(FPMath::Ceiling(r.number), r.ceiling) << r.number.ToString();
    }
}

TEST(FPMathTest, ComparesConvertsAndMoves) {
    // Lerp keeps its share between 0 and 1, and a negative step of MoveTowards leads away from the
    // goal: 1 - 3 = -2. The factor for radians is cut to 1143 units, so 90 degrees are 90 * 1143 =
    // 102870, a little less than half of Pi.
    ExpectEach({
        {"sign of 0", FPMath::Sign(0), 65536},
        {"sign below 0", FPMath::Sign(Raw(-1)), -65536},
        {"the smallest has no opposite", FPMath::Abs(FP::MinValue), INT64_MIN},
        {"the greatest of a list", FPMath::Max(std::array<FP, 3>{-3, -1, -2}), -65536},
        {"min wins over max", FPMath::Clamp(1, FP(3), FP(2)), 3 * 65536},
        {"beyond the end", FPMath::Lerp(2, 4, FP(1.5)), 4 * 65536},
        {"before the start", FPMath::Lerp(2, 4, -1), 2 * 65536},
        {"a quarter back", FPMath::Lerp(4, 2, FP::_0_25), 65536 * 7 / 2},
        {"Pi in degrees", FPMath::Rad2Deg(FP::Pi), (3754943LL * 205887) >> 16},
        {"90 degrees", FPMath::Deg2Rad(90), 102870},
        {"up, not past the goal", FPMath::MoveTowards(1, 2, 3), 2 * 65536},
        {"down", FPMath::MoveTowards(2, -2, 3), -65536},
        {"away", FPMath::MoveTowards(1, 2, -3), -2 * 65536},
        {"already there", FPMath::MoveTowards(1, 1, -3), 65536},
    });
    EXPECT_THROW(FPMath::Max(std::span<const FP>()), std::out_of_range);
}

TEST(FPMathTest, PowersGoByWholeSteps) {
    // The exponent is rounded to a number of multiplications, halves up, so 0.5 counts as 1 and
    // 2.5 as 3. Without any multiplication, as for 0 and below, the result is 1.
    ExpectEach({
        {"half a step is one", FPMath::Pow(2, FP::_0_50), 2 * 65536},
        {"two and a half are three", FPMath::Pow(2, FP(2.5)), 8 * 65536},
        {"none", FPMath::Pow(2, 0), 65536},
        {"e", FPMath::Exp(1), 178145},
        {"below 0", FPMath::Exp(-3), 65536},
    });
    // The powers are 65536, 178145 and 65536, together 309217. Each share is cut, 65536 * 65536 /
    // 309217 = 13889, so the shares add up to 65534 and not quite to 1.
    const std::vector<FP> shares = FPMath::Softmax(std::array<FP, 3>{0, 1, 0});
    EXPECT_EQ(shares, (std::vector{Raw(13889), Raw(37756), Raw(13889)}));
}

}  // namespace
}  // namespace math
