#pragma once

#include "battle/Math.h"

namespace battle {

// One of the two offsets that bend the way on which a shot is drawn.
struct Handler {
    float xMin = 0, xMax = 0, yMin = 0, yMax = 0, zMin = 0, zMax = 0;
    float x = 0, y = 0, z = 0;

    static Handler CreateHandlerFromDirection(const FPVector3& forward, FP multiplier);
    // The direction is made one unit long first.
    static Handler CreateHandlerFromDirection(const FPVector3& leftHandler, FP distance, FP amplifier);
    static Handler CreateHandlerFromDirection(const FPVector2& forward, FP distance, FP amplifier);
};

}  // namespace battle
