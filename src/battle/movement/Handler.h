#pragma once

#include "battle/Math.h"

namespace battle {

// A control point of the curve on which a shot is drawn: an offset from the start or end of the curve.
struct Handler {
    float xMin = 0, xMax = 0, yMin = 0, yMax = 0, zMin = 0, zMax = 0;
    float x = 0, y = 0, z = 0;

    static Handler CreateHandlerFromDirection(const FPVector3& forward, FP multiplier);
    // Normalises the direction first.
    static Handler CreateHandlerFromDirection(const FPVector3& leftHandler, FP distance, FP amplifier);
    static Handler CreateHandlerFromDirection(const FPVector2& forward, FP distance, FP amplifier);
};

}  // namespace battle
