/*
 * Deals one timed blow to the enemies within the splash distance. An AttackCount says when to
 * strike and when the node is done, and Attack() decides who is hit. The creator passes in the
 * damage, so sequences of different bosses can share the node.
 */
#include "battle/ai/bosses/AI_SplashAttackByDistance.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_SplashAttackByDistance::AI_SplashAttackByDistance(GameFrame& gameFrame, const EntityRef& entityRef,
                                                     FP damage)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetSplashDelay(0), config()->GetSplashAttackRate(0)},
      damage(damage),
      distance(config()->GetSplashDistance()) {}

void AI_SplashAttackByDistance::Visit() {
    if (status == BTStatus::NODE_READY) {
        // Checked before the count starts and the impulse is sent, so a failed start shows
        // nothing. The enemy may be out of reach: the blow then hits nobody and the node still
        // succeeds.
        if (!gameFrame.HasActiveEnemy(entityRef)) {
            status = BTStatus::NODE_FAILURE;
            return;
        }
        count.Start();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SplashAttack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        if (count.Strikes()) Attack();
        if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_SplashAttackByDistance::Attack() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // No angle is passed, so the direction that the unit has turned to doesn't limit the blow.
    for (const EntityRef& enemy : SearchEnemyExtension::ScanEnemiesByDistance(gameFrame, entityRef, distance))
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
}

// Only the progress of the count is stored, as the constructor supplies the delay, rate, damage
// and distance again.
void AI_SplashAttackByDistance::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count.frameCount, count.attackComplete);
}

AI_BossOgreSplashAttackSequence::AI_BossOgreSplashAttackSequence(GameFrame& gameFrame,
                                                                 const EntityRef& entityRef, FP damage)
    : TargetedSequence(gameFrame, entityRef) {
    // Searches within the same distance that the blow reaches, so the attack isn't begun for a
    // target beyond it.
    SetChildren({IfLoaded(), LookFor(0, config()->GetSplashDistance()),
                 Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_SplashAttackByDistance>(damage),
                 Make<AI_Reload>(config()->GetSpellDurationInFrameTime())});
}

}  // namespace battle
