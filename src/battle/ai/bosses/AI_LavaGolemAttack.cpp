/*
 * Makes a golem walk away from its target while it strikes at the enemies around it. Start()
 * checks the target and begins the count; from then on each visit moves the unit, asks the count
 * whether a blow is due and ends the node when the count is over. The sequence finds a target,
 * moves into attack range, runs the attack and then reloads.
 */
#include "battle/ai/bosses/AI_LavaGolemAttack.h"

#include "battle/ai/leaves/MoveLeaves.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_LavaGolemAttack::AI_LavaGolemAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      distance(config()->GetAttackRangeFP()),
      angle(config()->GetFixedFloatValue(Parameter::attack_angle, 0)) {}

void AI_LavaGolemAttack::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    StepBack();
    // The blow is tested before the end, so one that is due in the last step is still dealt.
    if (count.Strikes()) ApplyDamage();
    if (count.IsOver()) status = BTStatus::NODE_SUCCESS;
}

void AI_LavaGolemAttack::Start() {
    const auto target = TargetUnit();
    if (!target || !target->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    count.Start(1);
    // Remembered so that StepBack() keeps facing this unit even if the parent picks another
    // target. If the unit can't be found later, the direction is left as it was.
    currentTargetRef = parent->GetTarget();
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetIdleState()},
                   ApplyImpulseEvent{AnimImpulse::Attack, true, 0});
    status = BTStatus::NODE_RUNNING;
}

// The goal moves along with the golem: with a distance of 3 it is Z 13 while the golem is at Z 10,
// and Z 14 when it has come to Z 11.
void AI_LavaGolemAttack::StepBack() {
    const FPVector3& here = entity()->TransformComponent.position;
    goal.X = here.X;
    goal.Z = here.Z + distance;
    entity()->MoveComponent.SetTargetDestination(goal);
    if (const auto target = FindUnit(currentTargetRef))
        entity()->SetTargetDirection(target->TransformComponent.position - here);
}

void AI_LavaGolemAttack::ApplyDamage() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // Enemies are looked up at the moment of the blow, so the target itself is spared if it has
    // left the range by then.
    for (const EntityRef& enemy : SearchEnemyExtension::ScanSeveralEnemiesByDistanceAndSector(
             gameFrame, entityRef, distance, 0, angle, true))
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
}

void AI_LavaGolemAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentTargetRef, damage, count.attackComplete, count.frameCount, goal, count.delay, count.rate,
       distance, angle);
}

// Only a reference to stats is kept, so the object has to outlive the sequence.
AI_LavaGolemAttackSequence::AI_LavaGolemAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                                       const ILavaGolemStats& stats)
    : TargetedSequence(gameFrame, entityRef), stats(stats) {
    SetChildren({IfLoaded(), LookFor(0, config()->GetFixedFloatValue(Parameter::follow_distance, 0)),
                 Make<AI_Move>(config()->GetAttackRangeFP()), Make<AI_LavaGolemAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::attack_timeout, 0))});
}

}  // namespace battle
