/*
 * Passes speed changes and the squad's marching state on to a unit's MoveComponent. The frame must
 * not be disposed, because the looked-up unit is dereferenced unchecked.
 */
#include "battle/world/GameEntityExtension.h"

#include "battle/modes/Constants.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle::GameEntityExtension {

void ChangeSpeedMode(const EntityRef& entityRef, GameFrame& gameFrame, SpeedMode speedMode, FP customSpeed) {
    GameEntity& unit = *gameFrame.GetGameEntity(entityRef);
    unit.SpeedComponent.SpeedModify(speedMode, customSpeed);
    gameFrame.Send(entityRef, ChangeSpeedEvent{unit.SpeedComponent.Multiplayer()});
    // moveSpeed is a separate copy, so it has to be refreshed after each change of the
    // SpeedComponent.
    unit.MoveComponent.moveSpeed = unit.SpeedComponent.GetCurrentSpeed();
}

void MoveUpdate(const EntityRef& entityRef, GameFrame& gameFrame) {
    GameEntity& unit = *gameFrame.GetGameEntity(entityRef);
    if (!unit.SquadComponent.SquadMoving) {
        unit.MoveComponent.StopMove();
    } else if (!unit.MoveComponent.IsMoving) {
        // Set only while the unit stands still, so a walk in progress keeps its destination.
        unit.MoveComponent.SetTargetDestination(Constants::GetMoveTarget(unit, gameFrame.IsPvp));
    }
}

}  // namespace battle::GameEntityExtension
