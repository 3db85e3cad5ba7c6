/*
 * Works out points on two kinds of curve and a look value from plain numbers, without an engine or
 * a battle.
 */
#include <gtest/gtest.h>

#include <glm/geometric.hpp>

#include "presentation/effects/BSpline.h"
#include "presentation/effects/BallisticCurve.h"
#include "presentation/views/heroes/AimingGameEntityView.h"

namespace presentation {
namespace {

void ExpectNear(const glm::vec3& place, const glm::vec3& wanted) {
    EXPECT_LT(glm::distance(place, wanted), 1e-4f) << place.x << ' ' << place.y << ' ' << place.z;
}

TEST(CurvesTest, LeadFromPointToPoint) {
    const BSpline arrow{{1, 0, 0}, {0, 3, 0}, {0, 3, 0}, {9, 0, 4}};
    ExpectNear(arrow.GetPosition(0), {1, 0, 0});
    // The middle arguments are offsets from the two ends. Halfway, a cubic Bezier weighs its
    // points 1/8, 3/8, 3/8 and 1/8, so y is 6/8 of 3, or 2.25, and x lies midway between 1 and 9.
    ExpectNear(arrow.GetPosition(0.5f), {5, 2.25f, 2});
    ExpectNear(arrow.GetPosition(1), {9, 0, 4});

    // A throw at 45 degrees follows y = 2 + z - 10/64 * z * z, which gives 3.5 at z = 4. Times
    // before 0 and after 1 are held at the ends.
    const BallisticCurve bomb{{0, 2, 0}, {0, 0, 8}, 45};
    ExpectNear(bomb.GetPosition(-1), {0, 2, 0});
    ExpectNear(bomb.GetPosition(0.5f), {0, 3.5f, 4});
    ExpectNear(bomb.GetPosition(2), {0, 0, 8});
}

TEST(CurvesTest, AUnitTurnsAsFarAsItCan) {
    const glm::vec3 ahead(0, 0, 1);
    EXPECT_EQ(GetLookValue(ahead, {0, 0, 5}, 90), 0);
    // The target is 45 degrees aside, half of the 90 allowed. The one at 135 degrees below is cut
    // to -1.
    EXPECT_NEAR(GetLookValue(ahead, {1, 0, 1}, 90), 0.5, 1e-4);
    EXPECT_NEAR(GetLookValue(ahead, {-1, 0, 1}, 90), -0.5, 1e-4);
    EXPECT_EQ(GetLookValue(ahead, {-1, 0, -1}, 90), -1);
    EXPECT_EQ(GetLookValue(ahead, {}, 90), 0);
}

}  // namespace
}  // namespace presentation
