/*
 * Checks the vectors of two and three parts: length, direction, angles, movement, texts and
 * hashes, and the area between two corners. Lengths go through the root table loaded by Tables.h.
 * The type of an argument matters here: FPVector2 takes an int as a whole number and an int64_t as
 * a raw value, so FPVector2(3, 4) and FPVector2(int64_t{3}, int64_t{4}) are different vectors.
 */
#include <stdexcept>

#include "base/diagnostics/Log.h"
#include "math/Area.h"
#include "math/FPVector2.h"
#include "math/FPVector3.h"
#include "math/Tables.h"

namespace math {
namespace {

TEST(FPVectorTest, MeasuresAndNormalises) {
    const FPVector2 v(3, 4);
    FP magnitude;
    EXPECT_EQ(v.Magnitude(), 5);
    // 3 / 5 * 65536 = 39321.6 and 4 / 5 * 65536 = 52428.8, both cut.
    EXPECT_EQ(FPVector2::Normalize(v, magnitude), FPVector2(int64_t{39321}, int64_t{52428}));
    EXPECT_EQ(magnitude, 5);
    // FPVector3 multiplies by the reciprocal, which loses more bits.
    EXPECT_EQ(FPVector2(5, 12).Normalized(), FPVector2(int64_t{25206}, int64_t{60494}));
    // 65536 / 13 is cut to 5041 first, and then 5 * 5041 = 25205 and 12 * 5041 = 60492.
    EXPECT_EQ(FPVector3(5, 0, 12).Normalized().AsFPVector2(), FPVector2(int64_t{25205}, int64_t{60492}));

    // A vector without a length has no direction. It comes back as zero, with the magnitude set to
    // 0.
    EXPECT_EQ(FPVector2::Normalize(FPVector2::Zero, magnitude), FPVector2::Zero);
    EXPECT_EQ(magnitude, 0);
    EXPECT_EQ(FPVector3::Zero.Normalized(), FPVector3::Zero);
    EXPECT_EQ(FPVector2::Distance({1, 1}, {4, 5}), 5);
    EXPECT_EQ(FPVector3::Distance({1, 7, 1}, {4, 7, 5}), 5);
    EXPECT_EQ(v / 0, FPVector2::Zero);
}

TEST(FPVectorTest, ReportsALengthThatWrapped) {
    std::string reported;
    // The callback refers to a local string, so it is removed as soon as the call is done.
    base::Log::errorCallback = [&](const std::string& text) { reported = text; };
    // The square 2500000000 is beyond what a product can hold and wraps by 2^32 to -1794967296.
    const FPVector2 far(50000, 0);
    FP magnitude;
    EXPECT_EQ(FPVector2::Normalize(far, magnitude), FPVector2::Zero);
    base::Log::errorCallback = nullptr;

    // In this case the magnitude returns the wrapped square and not a length. The calls below have
    // no such report: the root of a negative number throws.
    EXPECT_EQ(magnitude, far.SqrMagnitude());
    EXPECT_EQ(reported,
              "FPVector2.Normalize: Sqr Magnitude for (50000.00000, 0.00000) returned -1794967296.00000.");
    EXPECT_THROW(far.Magnitude(), std::out_of_range);
    EXPECT_THROW(far.AsFPVector3().Normalized(), std::out_of_range);
}

TEST(FPVectorTest, TurnsOnTheGround) {
    FPVector2 v = FPVector2::Right;
    // The arguments are the cosine and the sine, so this is a quarter turn, and it goes clockwise.
    v.Rotate(0, 1);
    EXPECT_EQ(v, FPVector2::Down);
    EXPECT_EQ(FPVector2::CreateRotation(0), FPVector2::Right);
    EXPECT_EQ(FPVector2(1, 2).ToDirection(), FPVector2(2, 1));
    // The second part of a ground vector becomes Z, and the height Y is 0.
    EXPECT_EQ(FPVector2(1, 2).AsFPVector3(), FPVector3(1, 0, 2));
    EXPECT_EQ(FPVector2::Cross(FPVector2::Right, FPVector2::Up), 1);
}

TEST(FPVectorTest, AnglesAreSignedByTheirAxis) {
    const FPVector3 ahead = FPVector3::Forward, right = FPVector3::Right;
    const FP quarter = FPVector3::Angle(ahead, right);
    EXPECT_EQ(quarter.AsInt(), 90);
    // From ahead to the right is positive around Up. Swapping the two changes only the sign, not a
    // single bit of the size.
    EXPECT_EQ(FPVector3::SignedAngle(ahead, right, FPVector3::Up), quarter);
    EXPECT_EQ(FPVector3::SignedAngle(right, ahead, FPVector3::Up), -quarter);
    EXPECT_EQ(FPMath::RoundToInt(FPVector3::SignedAngle(ahead, FPVector3::Back, FPVector3::Up)), 180);
    EXPECT_EQ(FPVector3::Angle(ahead, ahead), 0);
}

TEST(FPVectorTest, MovesTowardsWithoutPassing) {
    const FPVector3 from(0, 0, 0), to(0, 0, 10);
    EXPECT_EQ(FPVector3::MoveTowards(from, to, 4), FPVector3(0, 0, 4));
    EXPECT_EQ(FPVector3::MoveTowards(from, to, 11), to);
    // At the goal there is no direction to move in, so even a negative step stays there.
    EXPECT_EQ(FPVector3::MoveTowards(to, to, -1), to);
}

TEST(FPVectorTest, HasATextAndAHash) {
    EXPECT_EQ(FPVector2(FP(1.5), -2).ToString(), "(1.5, -2)");
    EXPECT_EQ(FPVector3(FP(1.5), -2, 0).ToString(), "(1.32768, -2.00000, 0.00000)");
    // The hash starts at 17 and takes in each part by 31 * hash + part, so two parts add 17 * 961
    // = 16337 and three add 17 * 29791 = 506447.
    EXPECT_EQ(FPVector2(int64_t{2}, int64_t{3}).GetHashCode(), 31 * 2 + 3 + 16337);
    EXPECT_EQ(FPVector3(FP::FromRaw(2), FP::FromRaw(3), FP::FromRaw(4)).GetHashCode(),
              961 * 2 + 31 * 3 + 4 + 506447);
}

TEST(FPVectorTest, AnAreaLiesBetweenItsCorners) {
    constexpr Area area(1, 2, 3, 4);
    EXPECT_EQ(area.Corner1, FPVector2(area.XCorner1(), area.YCorner1()));
    EXPECT_EQ(FPVector2(area.XCorner2(), area.YCorner2()), FPVector2(3, 4));
}

}  // namespace
}  // namespace math
