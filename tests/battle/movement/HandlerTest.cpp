/*
 * Checks the vector that each overload of CreateHandlerFromDirection makes from a direction.
 */
#include "battle/movement/Handler.h"

#include <array>

#include "math/Tables.h"

namespace battle {
namespace {

TEST(HandlerTest, PointsInADirection) {
    // The first overload just scales. In the second the direction's length of 7 drops out: 10 *
    // 0.5 = 5. A planar y becomes z. A zero direction has to give zero.
    const std::pair<Handler, std::array<float, 3>> cases[] = {
        {Handler::CreateHandlerFromDirection(FPVector3(1, -2, 3), FP::_0_50), {0.5f, -1, 1.5f}},
        {Handler::CreateHandlerFromDirection(FPVector3(0, 7, 0), 10, FP::_0_50), {0, 5, 0}},
        {Handler::CreateHandlerFromDirection(FPVector2(0, 2), 10, FP::_0_50), {0, 0, 10}},
        {Handler::CreateHandlerFromDirection(FPVector3(), 10, 1), {0, 0, 0}},
    };
    for (const auto& [handler, expected] : cases) {
        EXPECT_NEAR(handler.x, expected[0], 0.001);
        EXPECT_NEAR(handler.y, expected[1], 0.001);
        EXPECT_NEAR(handler.z, expected[2], 0.001);
    }
}

}  // namespace
}  // namespace battle
