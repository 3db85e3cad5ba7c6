/*
 * Two leaves that stay running once visited: one sends StopTurnEvent when it was ready, the other
 * calls StopMove on every visit.
 */
#include "battle/ai/BasicLeaves.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void AI_DoNothing::Visit() {
    if (status != BTStatus::NODE_READY) return;
    gameFrame.Send(entityRef, StopTurnEvent{});
    status = BTStatus::NODE_RUNNING;
}

void AI_StopHeroLoop::Visit() {
    status = BTStatus::NODE_RUNNING;
    entity()->MoveComponent.StopMove();
}

}  // namespace battle
