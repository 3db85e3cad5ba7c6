/*
 * Stops the unit and switches its animator off while the freeze runs, and switches the animator on
 * again when the freeze is interrupted or ends.
 */
#include "battle/ai/actions/MobActionFreeze.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

// Being continuous, a started freeze stays in the stack under a stun (50 against 9) and resumes
// afterwards.
MobActionFreeze::MobActionFreeze(const EntityRef& entityRef, const EntityRef& effectRef)
    : BaseAction(RegisteredType::MobActionFreeze, "Freezing", entityRef, 9, true, true) {
    attachedRef = effectRef;
}

void MobActionFreeze::OnStartRunning(GameFrame& frame) {
    frame.Send(entityRef, EnableAnimatorEvent{false});
    frame.GetGameEntity(entityRef)->MoveComponent.StopMove();
}

void MobActionFreeze::OnStopRunning(GameFrame& frame) { frame.Send(entityRef, EnableAnimatorEvent{true}); }

void MobActionFreeze::State(base::Archive& ar) {
    BaseAction::State(ar);
    UnitState(ar);
    ar(CompleteAction);
}

}  // namespace battle
