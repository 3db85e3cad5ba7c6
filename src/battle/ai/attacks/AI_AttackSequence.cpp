/*
 * Implements an attack made while standing still, its reload time and the sequence around them.
 * The node checks the target and stops the unit on the first visit, then counts steps, deals the
 * damage when the hit is due and succeeds when the attack is over.
 */
#include "battle/ai/attacks/AI_AttackSequence.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_StandingAttack::AI_StandingAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo)
    : BehaviourTreeNode(gameFrame, entityRef),
      damage(config()->GetDamageFP()),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      turnTo(turnTo) {}

void AI_StandingAttack::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    // The hit is tested before the end, so one that falls due in the last step still lands.
    if (count.Strikes()) Attack();
    // Not IsDone(): an attack that is shorter than the delay of its hit ends without a hit.
    if (count.IsOver()) status = BTStatus::NODE_SUCCESS;
}

// The target is tested before anything else changes, so a failed start neither stops the unit nor
// plays an animation. Later visits don't repeat the test.
void AI_StandingAttack::Start() {
    const auto enemy = TargetUnit();
    if (!enemy || !enemy->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    count.Start();
    myTargetRef = parent->GetTarget();
    GameEntity& unit = *entity();
    unit.MoveComponent.StopMove();
    if (turnTo) unit.Face(enemy->TransformComponent.position);
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetIdleState()},
                   ApplyImpulseEvent{AnimImpulse::Attack, true});
    status = BTStatus::NODE_RUNNING;
}

// Virtual, so that a derived attack can deal its hit differently and keep the timing. It hits the
// target that the parent holds at that moment.
void AI_StandingAttack::Attack() {
    gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, parent->GetTarget(), damage,
                                                    DamageType::Normal);
}

void AI_StandingAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count.frameCount, count.attackComplete, myTargetRef);
}

// A boss without a configured attack_reload_time gets 0.
int32_t StrikeReload(const EntityConfig& config) {
    return config.IsBoss() ? config.GetFixedFrameValue(Parameter::attack_reload_time, 0)
                           : BehaviourTreeNode::never;
}

AI_AttackSequence::AI_AttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                                     bool canBeInterrupted)
    : TargetedSequence(gameFrame, entityRef), canBeInterrupted(canBeInterrupted) {
    // AI_Reload follows the strike here, so the reload time doesn't include it.
    SetChildren({IfLoaded(), LookFor(config()->GetAttackRangeFP(), config()->GetAttackAngleFP()),
                 Make<AI_StandingAttack>(turnTo), Make<AI_Reload>(StrikeReload(*config()))});
}

}  // namespace battle
