#include "battle/ai/attacks/AI_AttackOnMoveSequence.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/tree/BehaviourTreeConditionalNode.h"
#include "battle/combat/DamageSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_AttackInMotion::AI_AttackInMotion(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackDelay(config()->GetAttackDelay()),
      attackRate(config()->GetAttackRateInFrameCount()),
      damage(config()->GetDamageFP()) {}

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
    attackComplete = false;
    frameCount = 0;
    entity()->SetMoveTarget(target.GetPosition());
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
    status = BTStatus::NODE_RUNNING;
}

void AI_AttackInMotion::Run(const GameEntity& target) {
    frameCount++;
    if (!attackComplete) lastPos = target.GetPosition() + entity()->GetForward() * FP::_10;
    entity()->SetMoveTarget(attackComplete ? lastPos : target.GetPosition());

    if (frameCount >= attackDelay && !attackComplete) {
        gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, parent->GetTarget(), damage,
                                                        DamageType::Normal);
        attackComplete = true;
    }
    if (frameCount >= attackRate && attackComplete) status = BTStatus::NODE_SUCCESS;
}

void AI_AttackInMotion::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, attackComplete, lastPos);
}

AI_AttackOnMoveSequence::AI_AttackOnMoveSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto scan = Make<AI_ScanEnemy>(config()->GetAttackRangeFP(), config()->GetAttackAngleFP());
    scanEnemy = scan.get();
    // The reload runs from the start of the strike.
    SetChildren(List(BehaviourTreeConditionalNode::Of<&BehaviourTreeNode::CheckReload>(*this),
                     std::move(scan),
                     Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::attack_reload_time, never)),
                     Make<AI_AttackInMotion>()));
}

bool AI_AttackOnMoveSequence::RequestInterrupt() {
    if (CheckReload() && scanEnemy->HasEnemy()) return true;
    Sleep(5);
    return false;
}

}  // namespace battle
