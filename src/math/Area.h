#pragma once

#include "math/FPVector2.h"

namespace math {

// A rectangle on the ground. Corner1 has the smaller X, but may have the greater Y.
struct Area {
    FPVector2 Corner1, Corner2;

    constexpr Area() = default;
    constexpr Area(FPVector2 corner1, FPVector2 corner2) : Corner1(corner1), Corner2(corner2) {}
    constexpr Area(FP c1x, FP c1y, FP c2x, FP c2y) : Corner1(c1x, c1y), Corner2(c2x, c2y) {}

    constexpr FP XCorner1() const { return Corner1.X; }
    constexpr FP XCorner2() const { return Corner2.X; }
    constexpr FP YCorner1() const { return Corner1.Y; }
    constexpr FP YCorner2() const { return Corner2.Y; }
};

}  // namespace math
