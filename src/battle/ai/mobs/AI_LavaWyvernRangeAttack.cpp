/*
 * Adapts the shared ranged attack to a unit that takes its timing from the distance attack
 * settings and plays its own impulse. The sequence puts that leaf between a target search and a
 * reload.
 */
#include "battle/ai/mobs/AI_LavaWyvernRangeAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_LavaWyvernRangeAttack::AI_LavaWyvernRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                                   bool moving, bool stop, bool turn)
    : AI_RangeAttack(gameFrame, entityRef, moving, stop, turn) {
    // Overwrites the timing inherited from AI_RangeAttack. It stays in the body because a base
    // class member cannot appear in this initializer list.
    count = {config()->GetDistanceAttackDelay(), config()->GetDistanceAttackRateInFrameCount()};
}

void AI_LavaWyvernRangeAttack::Animation() {
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::RangeAttack, true});
}

AI_LavaWyvernRangeAttackSequence::AI_LavaWyvernRangeAttackSequence(GameFrame& gameFrame,
                                                                   const EntityRef& entityRef, bool moving,
                                                                   bool stop, bool turn)
    : TargetedSequence(gameFrame, entityRef) {
    // The search has to come before the attack, which needs the target it finds.
    SetChildren({IfLoaded(),
                 LookFor(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0),
                         config()->GetAttackAngleFP()),
                 Make<AI_LavaWyvernRangeAttack>(moving, stop, turn),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

}  // namespace battle
