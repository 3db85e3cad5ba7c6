/*
 * Computes the next position and rotation of the current entities from their present ones. Results
 * go to positionNext and rotationNext, so position and rotation keep their old values here.
 * IsMoving and IsRotating switch each part on, and are cleared once the target is reached.
 */
#include "battle/movement/MoveSystem.h"

#include "battle/world/GameFrame.h"

namespace battle {

void MoveSystem::Simulate(GameFrame& frame) {
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
        GameEntity& unit = *frame.GetGameEntity(frame.CurrentEntities[i]);
        SimulateMove(unit.MoveComponent, unit.TransformComponent);
        SimulateTurn(unit.MoveComponent, unit.TransformComponent);
    }
}

void MoveSystem::SimulateMove(MoveComponent& move, TransformComponent& transform) {
    if (!move.IsMoving) return;
    const FP step = move.TimeScaledMoveSpeed();
    const FPVector3 way = move.targetDestination - transform.position;
    const FP length = way.Magnitude();
    const bool onTheWay = length > step && length != 0;
    // A step that would overshoot lands exactly on the destination: with 0.3 left and a step of
    // 0.5, the unit is put there. onTheWay also excludes a length of 0, by which "way" can't be
    // divided.
    transform.positionNext = onTheWay ? transform.position + way / length * step : move.targetDestination;
    // "length" is the distance before this step, so a unit stops one step after it has arrived.
    if (length <= 0) move.IsMoving = false;
}

void MoveSystem::SimulateTurn(MoveComponent& move, TransformComponent& transform) {
    if (!move.IsRotating) return;
    const FPQuaternion facing = FPQuaternion::LookRotation(move.targetDirection.Normalized());
    transform.rotationNext =
        FPQuaternion::RotateTowards(transform.rotation, facing, move.TimeScaledRotateSpeed());
    // The angle is taken before this step's turn, so IsRotating can stay set for one more step.
    if (FPQuaternion::Angle(transform.rotation, facing) <= 1) move.IsRotating = false;
}

}  // namespace battle
