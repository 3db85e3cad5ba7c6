/*
 * Checks rotations, the matrices beside them, and the bits that their arithmetic loses. The first
 * tests use directions whose results can be worked out by hand. The last one feeds random vectors
 * through vector and quaternion functions and folds the raw results into one hash. Expected values
 * such as 65535, one unit below 1, are deliberate: they record how the steps round.
 */
#include "math/FPQuaternion.h"

#include "math/FastRandom.h"
#include "math/Raw.h"
#include "math/Tables.h"

namespace math {
namespace {

TEST(FPQuaternionTest, LooksInEveryDirection) {
    struct Look {
        FPVector3 forward;
        FPQuaternion rotation;
    };
    // A diagonal part is the root of a half, 46340.95 units, which appears as 46340 or 46341
    // depending on its calculation. Up and Zero give no sideways axis to build on, yet they have
    // fixed results and don't throw.
    const Look looks[] = {
        {FPVector3::Forward, {0, 0, 0, Raw(65535)}},
        {FPVector3::Back, {0, Raw(65535), 0, 0}},
        {FPVector3::Right, {0, Raw(46340), 0, Raw(46341)}},
        {FPVector3::Left, {0, Raw(-46340), 0, Raw(46341)}},
        {FPVector3::Up, {FP::_0_50, 0, 0, -FP::_0_50}},
        {FPVector3::Zero, {FP::_0_50, 0, 0, 0}},
    };
    for (const Look& look : looks)
        EXPECT_EQ(FPQuaternion::LookRotation(look.forward), look.rotation) << look.forward.ToString();
    // The matrix for this direction is exact, while the quaternion above has 65535 as its W.
    EXPECT_EQ(FPMatrix::LookAt(FPVector3::Forward, FPVector3::Up), FPMatrix::Identity);
    EXPECT_EQ(FPMatrix::Identity.ToString(), "65536|0|0|0|65536|0|0|0|65536");
}

TEST(FPQuaternionTest, TurnsNoFurtherThanAllowed) {
    const FPQuaternion ahead = FPQuaternion::Identity;
    const FPQuaternion right = FPQuaternion::LookRotation(FPVector3::Right);
    // A limit beyond the angle between the two gives the goal itself, bit for bit. A limit of 0
    // still runs through the calculation, which costs W one unit.
    EXPECT_EQ(FPQuaternion::RotateTowards(ahead, right, 360), right);
    EXPECT_EQ(FPQuaternion::RotateTowards(ahead, right, 0), FPQuaternion(0, 0, 0, Raw(65535)));
    EXPECT_EQ(FPMath::RoundToInt(FPQuaternion::Angle(ahead, FPQuaternion::RotateTowards(ahead, right, 30))),
              30);
    // This is the same rotation with the other sign, so there is nothing to turn.
    EXPECT_EQ(FPQuaternion::RotateTowards(ahead, {0, 0, 0, -1}, 0), ahead);
}

TEST(FPQuaternionTest, AnglesFoldAt180) {
    EXPECT_EQ(FPQuaternion::Angle(FPQuaternion::Identity, FPQuaternion::Identity), 0);
    // The opposite sign means the same rotation, so the angle is nearly 0 and not 360. The 50
    // units are what rounding leaves.
    EXPECT_EQ(FPQuaternion::Angle(FPQuaternion::Identity, {0, 0, 0, -1}), Raw(50));
    EXPECT_EQ(FPQuaternion::Inverse({0, 0, 0, 0}), FPQuaternion());
    EXPECT_EQ(FPQuaternion(1, FP(-0.5), 0, FP(0.25)).ToString(), "(1.0, -0.5, 0.0, 0.2)");
}

// Battles are replayed on other machines, so another order of factors or another rounding is a fault.
TEST(FPQuaternionTest, GeometryKeepsItsBits) {
    FastRandom random(42);
    // The raw draw has all 16 fractional bits, and the whole 16 taken off centres it on 0, so the
    // numbers lie between -16 and 16.
    const auto number = [&] { return Raw(random.GetRandom(32 * 65536)) - 16; };
    uint64_t hash = 0;
    const auto add = [&](std::initializer_list<FP> numbers) {
        // Unsigned arithmetic may wrap. Multiplying before adding makes the hash depend on the
        // order of the numbers, so a call added, dropped or moved below needs a new expected
        // value.
        for (FP n : numbers) hash = hash * 31 + static_cast<uint64_t>(n.RawValue);
    };
    const auto addVector = [&](const FPVector3& v) { add({v.X, v.Y, v.Z}); };
    const auto addRotation = [&](const FPQuaternion& q) { add({q.X, q.Y, q.Z, q.W}); };

    for (int i = 0; i < 1000; i++) {
        // Braces fix the order of the draws from left to right. With parentheses a compiler could
        // choose another order and so another hash.
        const FPVector3 a{number(), number(), number()}, b{number(), number(), number()};
        const FPQuaternion q = FPQuaternion::LookRotation(a), r = FPQuaternion::LookRotation(b);
        const FPVector2 ground = a.AsFPVector2().Normalized();
        add({ground.X, ground.Y});
        addVector(a.Normalized());
        add({FPVector3::Angle(a, b), FPVector3::SignedAngle(a, b, FPVector3::Up)});
        addVector(FPVector3::MoveTowards(a, b, 3));
        addRotation(q);
        addVector(q * b);
        addRotation(q * r);
        addRotation(FPQuaternion::RotateTowards(q, r, 10));
        add({FPQuaternion::Angle(q, r)});
    }
    EXPECT_EQ(hash, 0x79b61dc9adde57ae);
}

}  // namespace
}  // namespace math
