/*
 * Moves the unit by a fixed offset in each step and counts the steps down. Movement is stopped and
 * the animation impulse switched both when the action begins to run and when it stops.
 */
#include "battle/ai/actions/MobActionKnockBack.h"

#include <algorithm>

#include "battle/ai/BehaviourSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

// A distance of 5 over 10 steps gives 0.5 per step. The offset is computed from
// currentFrameDuration, so that field must stay declared before directionPerFrame.
MobActionKnockBack::MobActionKnockBack(const EntityRef& entityRef, const FPVector3& direction,
                                       int32_t duration, FP distance)
    : BaseAction(RegisteredType::MobActionKnockBack, name, entityRef, 100, false, true),
      currentFrameDuration(std::max(duration, 1)),
      directionPerFrame(direction * distance / FP(currentFrameDuration)),
      turnDirection(FPVector3::Zero - direction) {}

bool MobActionKnockBack::Simulate(GameFrame& frame) {
    // The count drops before the move, but the last step still moves the unit, so a duration of 1
    // gives one full push.
    currentFrameDuration--;
    const auto unit = frame.GetGameEntity(entityRef);
    unit->TransformComponent.SetPosition(unit->TransformComponent.position + directionPerFrame);
    unit->SetTargetDirection(turnDirection);
    return currentFrameDuration < 1;
}

// This replaces the base version, so it has to call OnStopRunning() itself.
void MobActionKnockBack::OnComplete(GameFrame& frame) {
    OnStopRunning(frame);
    if (frame.GetGameEntity(entityRef)->HealthComponent.IsDead())
        frame.GetSystem<BehaviourSystem>()->PushDeathAction(entityRef);
}

void MobActionKnockBack::OnStartRunning(GameFrame& frame) { StopAndShow(frame, true); }

void MobActionKnockBack::OnStopRunning(GameFrame& frame) { StopAndShow(frame, false); }

void MobActionKnockBack::StopAndShow(GameFrame& frame, bool flying) {
    frame.GetGameEntity(entityRef)->MoveComponent.StopMove();
    frame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Knockback, flying});
}

void MobActionKnockBack::State(base::Archive& ar) {
    BaseAction::State(ar);
    ar(currentFrameDuration, directionPerFrame, turnDirection);
    UnitState(ar);
}

}  // namespace battle
