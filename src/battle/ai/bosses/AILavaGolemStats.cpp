/*
 * Assembles the golem's tree and keeps the flag that both of its attacks reach through
 * ILavaGolemStats.
 */
#include "battle/ai/bosses/AILavaGolemStats.h"

#include "battle/ai/bosses/AI_LavaGolemAttack.h"
#include "battle/ai/bosses/AI_LavaGolemSplashAttack.h"
#include "battle/ai/bosses/AI_MoveBackwards.h"
#include "battle/ai/leaves/BasicLeaves.h"

namespace battle {

AILavaGolemStats::AILavaGolemStats(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeRequestSelector(gameFrame, entityRef, {}) {
    // The children need this reference, so the base is built with an empty list and filled here.
    ILavaGolemStats& stats = *this;
    SetChildren({Make<AI_LavaGolemSplashAttackSequence>(stats), Make<AI_LavaGolemAttackSequence>(stats),
                 Make<AI_MoveBackwardsSequence>(), Make<AI_Idle>()});
}

void AILavaGolemStats::State(base::Archive& ar) {
    BehaviourTreeRequestSelector::State(ar);
    ar(usedSplashAttack);
}

}  // namespace battle
