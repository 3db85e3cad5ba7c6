/*
 * Reports the unit's death to the BehaviourSystem before it leaves through Exit().
 */
#include "battle/ai/leaves/AI_Die.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

void AI_Die::Visit() {
    gameFrame.GetSystem<BehaviourSystem>()->OnDeath(entityRef);
    Exit();
}

}  // namespace battle
