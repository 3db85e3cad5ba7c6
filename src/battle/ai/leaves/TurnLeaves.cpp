/*
 * Turns a unit on the spot or while it walks, and succeeds once the unit reports that it has
 * reached the direction. The first visit sets the direction and the running status; later visits
 * go to WaitForTurn. Timed leaves also set a rotate speed worked out from an angle and a time, and
 * their Stop puts the configured speed back. Leaves that turn to a target aim once, at the start,
 * but fail at any visit that finds no target.
 */
#include "battle/ai/leaves/TurnLeaves.h"

#include "battle/ai/leaves/JumpLeaves.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void TurnLeaf::StandAndTurn(const FPVector3& direction) {
    entity()->MoveComponent.StopMove();
    entity()->SetTargetDirection(direction);
    status = BTStatus::NODE_RUNNING;
}

void TurnLeaf::WaitForTurn() {
    if (status == BTStatus::NODE_RUNNING && entity()->TurnTargetReached()) status = BTStatus::NODE_SUCCESS;
}

void AI_TurnToDirection::Visit() {
    if (status != BTStatus::NODE_READY) return WaitForTurn();
    if (chooseJumpPoint) direction = chooseJumpPoint->GetDirection();
    StandAndTurn(direction);
}

void AI_TurnToDirection::State(base::Archive& ar) {
    TurnLeaf::State(ar);
    ar(direction);
}

void AI_TurnToDirectionOnMove::Visit() {
    if (status != BTStatus::NODE_READY) return WaitForTurn();
    entity()->SetTargetDirection(direction);
    status = BTStatus::NODE_RUNNING;
}

void AI_TurnToTarget::Visit() {
    const auto target = TargetUnit();
    if (!target) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        const FPVector3& place = target->TransformComponent.position;
        StandAndTurn((place - entity()->TransformComponent.position).Normalized());
    } else {
        WaitForTurn();
    }
}

TimedTurnLeaf::TimedTurnLeaf(GameFrame& gameFrame, const EntityRef& entityRef, int32_t time)
    : TurnLeaf(gameFrame, entityRef),
      time(time),
      lastSpeed(config()->GetFixedFloatValue(Parameter::turn_angle, 0)) {}

void TimedTurnLeaf::TurnInTime(const FPVector3& direction, const FPVector3& measuredFrom) {
    const FP cosine = FPVector3::Dot(measuredFrom.Normalized(), direction.Normalized());
    const FP angle = FPMath::Abs(FPMath::Acos(cosine) * FP::Rad2Deg);
    // Degrees per second: 90 degrees in 15 steps, at a FrameRate of 30, would give 90 / 0.5 = 180.
    // The time is a divisor, so it must not be 0.
    entity()->MoveComponent.rotateSpeed = angle / (FP(time) / FrameRate);
    StandAndTurn(direction);
}

// lastSpeed was read from turn_angle in the constructor; it isn't the speed that the unit had just
// before the turn.
void TimedTurnLeaf::Stop() { entity()->MoveComponent.rotateSpeed = lastSpeed; }

void AI_TurnToDirectionByTime::Visit() {
    if (status != BTStatus::NODE_READY) return WaitForTurn();
    const FPVector3 forward = entity()->TransformComponent.Forward();
    // The sign of a cross product picks the side: from forward (0, 0, 1) to direction (1, 0, 0) it
    // tests 0 < 1 and gives 1. Parallel directions give -1.
    const int32_t side = forward.X * direction.Z < forward.Z * direction.X ? 1 : -1;
    gameFrame.Send(entityRef, PlayRotationAnimationEvent{side});
    TurnInTime(direction, FPVector3::Back);
}

void AI_TurnToTargetByTime::Visit() {
    const auto target = TargetUnit();
    if (!target) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    if (status != BTStatus::NODE_READY) return WaitForTurn();
    const FPVector2 way = target->GetPosition() - entity()->GetPosition();
    const FPVector3 direction = way.Normalized().AsFPVector3();
    const FPVector3 forward = entity()->TransformComponent.Forward();
    // The same test as in AI_TurnToDirectionByTime with the factors swapped, so both must change
    // together.
    const int32_t side = direction.Z * forward.X < direction.X * forward.Z ? 1 : -1;
    gameFrame.Send(entityRef, PlayRotationAnimationEvent{side});
    TurnInTime(direction, entity()->GetForward().AsFPVector3());
}

}  // namespace battle
