/*
 * Stops the unit and shows the stun while a counter runs down; a duration of 3 ends the action in
 * its third step.
 */
#include "battle/ai/actions/MobActionStun.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

// Not being continuous, a started stun is removed when a knock-back (100 against 50) is pushed,
// and does not resume.
MobActionStun::MobActionStun(const EntityRef& entityRef, const EntityRef& effectRef, int32_t duration)
    : BaseAction(RegisteredType::MobActionStun, "Stun", entityRef, 50, false, true), duration(duration) {
    attachedRef = effectRef;
}

void MobActionStun::OnStartRunning(GameFrame& frame) {
    const auto unit = frame.GetGameEntity(entityRef);
    unit->MoveComponent.StopMove();
    // A unit that is already dead is stopped but gets no stun animation.
    if (!unit->HealthComponent.IsDead()) frame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Stun, true});
}

void MobActionStun::OnStopRunning(GameFrame& frame) {
    frame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Stun, false});
}

void MobActionStun::State(base::Archive& ar) {
    BaseAction::State(ar);
    UnitState(ar);
    ar(duration);
}

}  // namespace battle
