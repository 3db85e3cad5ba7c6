/*
 * Builds curve control points by scaling a fixed-point direction and converting it to floats,
 * leaving the min and max fields at 0.
 */
#include "battle/movement/Handler.h"

namespace battle {
namespace {

Handler At(const FPVector3& offset) {
    Handler handler;
    handler.x = offset.X.AsFloat();
    handler.y = offset.Y.AsFloat();
    handler.z = offset.Z.AsFloat();
    return handler;
}

}  // namespace

Handler Handler::CreateHandlerFromDirection(const FPVector3& forward, FP multiplier) {
    return At(forward * multiplier);
}

Handler Handler::CreateHandlerFromDirection(const FPVector3& leftHandler, FP distance, FP amplifier) {
    return At(leftHandler.Normalized() * distance * amplifier);
}

// The direction keeps its own length here, so a vector twice as long gives an offset twice as far.
Handler Handler::CreateHandlerFromDirection(const FPVector2& forward, FP distance, FP amplifier) {
    return At(forward.AsFPVector3() * distance * amplifier);
}

}  // namespace battle
