/*
 * Sends the events that show a unit's death, and saves the unit's state after that of the base
 * action, for death actions to share.
 */
#include "battle/ai/death/BaseDeathAction.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void BaseDeathAction::ShowDeath(GameFrame& frame, bool hideVisual, bool frost) const {
    frame.Send(entityRef, EntityDeathEvent{entityRef, hideVisual, frost},
               PlayStateEvent{AnimState::GetDeathState()});
}

void BaseDeathAction::State(base::Archive& ar) {
    BaseAction::State(ar);
    UnitState(ar);
}

}  // namespace battle
