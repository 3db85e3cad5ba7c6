/*
 * Holds the current orders for walking and turning. Setting a target also raises its flag, while
 * stopping only lowers the flag, so the old target can still be read. Speeds are divided by
 * FrameRate to give the amount for one step.
 */
#pragma once

#include <algorithm>

#include "battle/world/CoreConstants.h"

namespace battle {

// Where a unit walks to and turns to. Speeds are in distance units and degrees a second.
struct MoveComponent {
    FPVector3 targetDestination;
    FPVector3 targetDirection;
    FP moveSpeed;
    FP rotateSpeed;
    bool IsMoving = false;
    bool IsRotating = false;

    MoveComponent() = default;
    MoveComponent(FP moveSpeed, FP rotateSpeed) : moveSpeed(moveSpeed), rotateSpeed(rotateSpeed) {}

    FP CurrentSpeed() const { return IsMoving ? moveSpeed : FP::_0; }
    // Zero while the unit stands. If FrameRate were 30, a speed of 6 would give 0.2 a step.
    FP TimeScaledMoveSpeed() const { return std::max(CurrentSpeed() / FrameRate, FP::_0); }
    // Doesn't depend on IsRotating, unlike the walking speed, which depends on IsMoving.
    FP TimeScaledRotateSpeed() const { return std::max(rotateSpeed / FrameRate, FP::_0); }

    const FPVector3& TargetDestination() const { return targetDestination; }
    void SetTargetDestination(const FPVector3& destination) {
        targetDestination = destination;
        IsMoving = true;
    }
    const FPVector3& TargetDirection() const { return targetDirection; }
    void SetTargetDirection(const FPVector3& direction) {
        targetDirection = direction;
        IsRotating = true;
    }
    void StopMove() { IsMoving = false; }
    void StopRotate() { IsRotating = false; }
};

template <class Ar>
void Fields(Ar& ar, MoveComponent& move) {
    ar(move.targetDestination, move.targetDirection, move.moveSpeed, move.rotateSpeed, move.IsMoving,
       move.IsRotating);
}

}  // namespace battle
