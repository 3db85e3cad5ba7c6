/*
 * Checks the easing functions and the keyed curve against exact numbers. Each listed ease is tried
 * at three points within its range, and then all of them, by number, at both ends.
 */
#include "engine/tweens/Ease.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/tweens/Curve.h"

namespace engine {
namespace {

// Values worked out by hand from the formulas.
TEST(EaseTest, HasItsShape) {
    struct Case {
        Ease ease;
        // InQuad at a quarter is 0.25 * 0.25 = 0.0625, and OutQuad is its mirror image, 1 - 0.75 *
        // 0.75 = 0.4375.
        float quarter, half, threeQuarters;
    };
    const Case cases[] = {
        {Ease::Linear, 0.25f, 0.5f, 0.75f},
        {Ease::InQuad, 0.0625f, 0.25f, 0.5625f},
        {Ease::OutQuad, 0.4375f, 0.75f, 0.9375f},
        {Ease::InOutQuad, 0.125f, 0.5f, 0.875f},
        {Ease::OutCubic, 0.578125f, 0.875f, 0.984375f},
        {Ease::InQuart, 0.00390625f, 0.0625f, 0.31640625f},
        {Ease::InQuint, 0.0009765625f, 0.03125f, 0.2373046875f},
        {Ease::InSine, 0.0761205f, 0.2928932f, 0.6173166f},
        {Ease::InExpo, 0.0055243f, 0.03125f, 0.1767767f},
        {Ease::InCirc, 0.0317542f, 0.1339746f, 0.3385622f},
        {Ease::InBack, -0.0641366f, -0.0876975f, 0.1825903f},
        {Ease::OutBack, 0.8174097f, 1.0876975f, 1.0641366f},
        {Ease::InOutBack, -0.0996818f, 0.5f, 1.0996818f},
        {Ease::OutElastic, 0.9116117f, 1.015625f, 1.0055243f},
        {Ease::InOutElastic, 0.0119694f, 0.5f, 0.9880306f},
        {Ease::OutBounce, 0.4726563f, 0.765625f, 0.9726563f},
        {Ease::InOutBounce, 0.1171875f, 0.5f, 0.8828125f},
    };
    for (const auto& [ease, quarter, half, threeQuarters] : cases) {
        SCOPED_TRACE(static_cast<int>(ease));
        EXPECT_NEAR(Evaluate(ease, 0.25f), quarter, 2e-6);
        EXPECT_NEAR(Evaluate(ease, 0.5f), half, 2e-6);
        EXPECT_NEAR(Evaluate(ease, 0.75f), threeQuarters, 2e-6);
    }
    // Goes through the enumerators by number and takes InOutBounce for the last; an ease added
    // after it would not be tested.
    for (int ease = 0; ease <= static_cast<int>(Ease::InOutBounce); ++ease) {
        EXPECT_EQ(Evaluate(static_cast<Ease>(ease), 0), 0) << ease;
        EXPECT_EQ(Evaluate(static_cast<Ease>(ease), 1), 1) << ease;
        // Just before the end the value must be near 1 already, so that a tween doesn't jump when
        // it finishes.
        EXPECT_NEAR(Evaluate(static_cast<Ease>(ease), 0.99999f), 1, 1e-2) << ease;
    }
}

TEST(CurveTest, RunsSmoothlyThroughItsKeys) {
    const float steep = std::numeric_limits<float>::infinity();
    // A key holds its time, its value and the slopes with which the curve arrives and leaves. An
    // infinite slope makes a step: the value stays 5 from time 2 until it becomes 0 at 3. From 3
    // to 4 both slopes are 0, so a quarter of the way gives 8 * (3 * 0.0625 - 2 * 0.015625) =
    // 1.25. Outside the keys the first or last value holds.
    const Curve curve{{{0, 1, 0, 2}, {2, 5, 2, steep}, {3, 0, 0, 0}, {4, 8, 0, 0}}};
    const std::pair<float, float> cases[] = {{-1, 1},   {0, 1}, {0.5f, 2},      {2, 5},
                                             {2.9f, 5}, {3, 0}, {3.25f, 1.25f}, {9, 8}};
    for (const auto& [time, value] : cases) EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;
    EXPECT_EQ(Curve().Evaluate(1), 0);
    EXPECT_EQ(Curve::MakeEaseInOut().Evaluate(0.25f), 0.15625f);
}

}  // namespace
}  // namespace engine
