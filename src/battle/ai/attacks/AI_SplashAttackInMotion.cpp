/*
 * Makes a unit run at its target, strike the enemies in a sector around its facing at a set step,
 * and keep running to a point beyond. The target is looked up anew on each visit, so the unit
 * follows it until the hit. From then on the unit heads for a stored point instead. The sequence
 * around the leaf checks the reload, looks for a target, charges and reloads.
 */
#include "battle/ai/attacks/AI_SplashAttackInMotion.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_SplashAttackInMotion::AI_SplashAttackInMotion(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      attackDistance(config()->GetAttackRangeFP()),
      angle(config()->GetAttackAngleFP()) {}

void AI_SplashAttackInMotion::Visit() {
    const auto target = TargetUnit();
    if (!target || !target->IsAttackable()) {
        // During a charge, losing the target after the hit still counts as success, and losing it
        // before the hit as failure.
        status = count.attackComplete ? BTStatus::NODE_SUCCESS : BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        count.Start();
        entity()->SetMoveTarget(target->TransformComponent.position);
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // Runs before the count advances, so lastPos is also refreshed on the step of the hit, and
        // stays fixed afterwards.
        Run(*target);
        if (count.Strikes()) Attack();
        if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_SplashAttackInMotion::Run(const GameEntity& target) {
    const FPVector3& place = target.TransformComponent.position;
    // Ten units past the target along the unit's own facing. With the target at Z 5 and the unit
    // facing (0, 0, 1), the point is at Z 15.
    if (!count.attackComplete) lastPos = place + entity()->TransformComponent.Forward() * FP::_10;
    entity()->SetMoveTarget(count.attackComplete ? lastPos : place);
}

void AI_SplashAttackInMotion::Attack() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // Searches from the unit and not from the target, so the target itself is spared if it isn't
    // in the sector at that moment.
    for (const EntityRef& enemy : SearchEnemyExtension::ScanSeveralEnemiesByDistanceAndSector(
             gameFrame, entityRef, attackDistance, 0, angle, false))
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
}

void AI_SplashAttackInMotion::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // lastPos belongs to the progress: after the hit, Run() reads it but doesn't compute it again.
    ar(count.frameCount, count.attackComplete, lastPos);
}

AI_SplashAttackOnMoveSequence::AI_SplashAttackOnMoveSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The scan gets the same range and angle that the strike uses later.
    SetChildren({IfLoaded(), LookFor(config()->GetAttackRangeFP(), config()->GetAttackAngleFP()),
                 Make<AI_SplashAttackInMotion>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::attack_reload_time, never))});
}

}  // namespace battle
