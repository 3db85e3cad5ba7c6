/*
 * Sets a unit's walking speed and starts or stops its walk, following the SquadMoving flag that
 * MoveSquadSystem writes.
 */
#include "battle/movement/GameEntityExtension.h"

#include "battle/modes/Constants.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle::GameEntityExtension {

void ChangeSpeedMode(const EntityRef& entityRef, GameFrame& frame, SpeedMode speedMode, FP customSpeed) {
    GameEntity& unit = *frame.GetGameEntity(entityRef);
    unit.SpeedComponent.SpeedModify(speedMode, customSpeed);
    frame.Send(entityRef, ChangeSpeedEvent{unit.SpeedComponent.Multiplayer()});
    // moveSpeed holds a copy of the component's speed, so it has to be refreshed after
    // SpeedModify().
    unit.MoveComponent.moveSpeed = unit.SpeedComponent.GetCurrentSpeed();
}

void MoveUpdate(const EntityRef& entityRef, GameFrame& frame) {
    GameEntity& unit = *frame.GetGameEntity(entityRef);
    if (!unit.SquadComponent.SquadMoving) {
        unit.MoveComponent.StopMove();
    } else if (!unit.MoveComponent.IsMoving) {
        // Set only while the unit stands, so a walk under way keeps its destination.
        unit.MoveComponent.SetTargetDestination(Constants::GetMoveTarget(unit, frame.IsPvp));
    }
}

}  // namespace battle::GameEntityExtension
