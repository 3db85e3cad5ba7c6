/*
 * Implements a strike made on the run and the sequence that leads up to it. The strike node starts
 * its count and the attack animation on the first visit, then follows the target until the hit and
 * runs on to a point behind it.
 */
#include "battle/ai/attacks/AI_AttackOnMoveSequence.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_AttackInMotion::AI_AttackInMotion(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()) {}

// The target is checked on every visit, even after the hit, so one that dies or disappears ends
// the node with failure.
void AI_AttackInMotion::Visit() {
    const auto unit = TargetUnit();
    if (!unit || unit->HealthComponent.IsDead() || !unit->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        Start(*unit);
    } else if (status == BTStatus::NODE_RUNNING) {
        Run(*unit);
    }
}

void AI_AttackInMotion::Start(const GameEntity& target) {
    count.Start();
    entity()->SetMoveTarget(target.GetPosition());
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
    status = BTStatus::NODE_RUNNING;
}

void AI_AttackInMotion::Run(const GameEntity& target) {
    // Until the hit, the end point moves with the target, 10 units further along the unit's own
    // facing. With the target at (3, 4) and a forward of (0, 1) it is (3, 14).
    if (!count.attackComplete) lastPos = target.GetPosition() + entity()->GetForward() * FP::_10;
    entity()->SetMoveTarget(count.attackComplete ? lastPos : target.GetPosition());
    if (count.Strikes())
        gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, parent->GetTarget(), damage,
                                                        DamageType::Normal);
    if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
}

void AI_AttackInMotion::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // Delay, rate and damage are not stored; the constructor takes them from the configuration.
    ar(count.frameCount, count.attackComplete, lastPos);
}

AI_AttackOnMoveSequence::AI_AttackOnMoveSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // AI_Reload comes before the strike, so the reload time includes the strike.
    SetChildren({IfLoaded(), LookFor(config()->GetAttackRangeFP(), config()->GetAttackAngleFP()),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::attack_reload_time, never)),
                 Make<AI_AttackInMotion>()});
}

bool AI_AttackOnMoveSequence::RequestInterrupt() {
    // The reload is checked first, so no enemy is looked for while it refuses.
    if (CheckReload() && scan->HasEnemy()) return true;
    Sleep(5);
    return false;
}

}  // namespace battle
