/*
 * Adds two things to AI_SplashAttack: the golem stops when the attack starts, and the blow is
 * recorded in the shared ILavaGolemStats, which AI_LavaGolemAttackSequence checks before it asks
 * to interrupt.
 */
#include "battle/ai/bosses/AI_LavaGolemSplashAttack.h"

#include "battle/ai/bosses/AI_MoveBackwards.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_LavaGolemSplashAttack::AI_LavaGolemSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                                   ILavaGolemStats& stats)
    : AI_SplashAttack(gameFrame, entityRef, 0), stats(stats) {}

void AI_LavaGolemSplashAttack::Visit() {
    // Read before the base call, which can change the status. AI_MoveBackwards leaves its
    // destination set, so the golem has to be stopped in the visit that starts the attack.
    const bool starts = status == BTStatus::NODE_READY;
    AI_SplashAttack::Visit();
    if (starts && status == BTStatus::NODE_RUNNING) entity()->MoveComponent.StopMove();
}

void AI_LavaGolemSplashAttack::Attack() {
    AI_SplashAttack::Attack();
    // Set with the blow and not at the start, so an attack that is cut off earlier unlocks
    // nothing.
    stats.SetUsedSplashAttack(true);
}

void AI_LavaGolemSplashAttack::State(base::Archive& ar) {
    AI_SplashAttack::State(ar);
    ar(count.delay, count.rate, damage);
}

AI_LavaGolemSplashAttackSequence::AI_LavaGolemSplashAttackSequence(GameFrame& gameFrame,
                                                                   const EntityRef& entityRef,
                                                                   ILavaGolemStats& stats)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), LookFor(0, config()->GetFixedFloatValue(Parameter::follow_distance, 0)),
                 Make<AI_MoveBackwards>(false), Make<AI_LavaGolemSplashAttack>(stats),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::attack_splash_timeout, 0))});
}

}  // namespace battle
