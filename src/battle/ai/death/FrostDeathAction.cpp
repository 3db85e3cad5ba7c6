/*
 * Shows the frost death with the body hidden, then announces the death and removes the unit at
 * once.
 */
#include "battle/ai/death/FrostDeathAction.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void FrostDeathAction::OnStartRunning(GameFrame& frame) {
    ShowDeath(frame, true, true);
    frame.Send(CharacterDeadEvent{entityRef});
    frame.DestroyEntity(entityRef);
}

}  // namespace battle
