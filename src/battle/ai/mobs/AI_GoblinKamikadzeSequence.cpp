/*
 * Builds a sequence that walks to an enemy, starts the attack clip, runs the rest of the way and
 * kills its own unit.
 */
#include "battle/ai/mobs/AI_GoblinKamikadzeSequence.h"

#include "battle/ai/leaves/AI_Die.h"
#include "battle/ai/leaves/MoveLeaves.h"
#include "battle/ai/tree/BehaviourTreeConditionalNode.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_GoblinKamikadzeSequence::AI_GoblinKamikadzeSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    const FP explosionDistance = config()->GetFixedFloatValue(Parameter::explosion_distance, 0);
    // The clip starts at attack range, so that should exceed the explosion distance: with 5 and 1,
    // the last 4 units are run with the clip started.
    SetChildren({LookFor(config()->ScanDistance()), Make<AI_Move>(config()->GetAttackRangeFP()),
                 BehaviourTreeConditionalNode::Of<&AI_GoblinKamikadzeSequence::PlayAttackClip>(*this),
                 Make<AI_UnbrokenMove>(explosionDistance), Make<AI_Die>()});
}

// Returns true because this condition is there for its side effect and must let the sequence go
// on.
bool AI_GoblinKamikadzeSequence::PlayAttackClip() {
    gameFrame.Send(entityRef, PlayAttackClipEvent{});
    return true;
}

}  // namespace battle
