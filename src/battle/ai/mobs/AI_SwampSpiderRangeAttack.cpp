/*
 * Shoots at a spot on the ground instead of at a unit. The landing spot is chosen when the attack
 * starts, the flight is shown when the count strikes, and the damage falls on enemies around the
 * spot when the count is over. The leaf can be built to act a single time or again and again, and
 * the sequence hands one of each kind to its base class.
 */
#include "battle/ai/mobs/AI_SwampSpiderRangeAttack.h"

#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_SwampSpiderRangeAttack::AI_SwampSpiderRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                                     bool once)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      damageRadius(config()->GetFixedFloatValue(Parameter::damage_radius, 0)),
      once(once) {}

void AI_SwampSpiderRangeAttack::Visit() {
    // Comes before the target check, so a single-use leaf that has done its work reports success
    // even without a target. Nothing here resets actionDone, so it does not shoot again.
    if (once && count.attackComplete && actionDone) {
        status = BTStatus::NODE_SUCCESS;
        return;
    }
    const auto target = TargetUnit();
    // Applies during the attack as well: if the target is lost before the count is over, Land() is
    // not reached and nobody is hurt.
    if (!target || !target->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        Start(*target);
    } else if (status == BTStatus::NODE_RUNNING) {
        Run();
    }
}

void AI_SwampSpiderRangeAttack::Start(const GameEntity& target) {
    count.Start();
    // Fixed for the whole attack, so a target that changes course can escape. One standing at Y 10
    // gets the web at Y 13.
    targetPosition = target.GetPosition() + FPVector2::Up * FP::_3;
    entity()->MoveComponent.StopMove();
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
    status = BTStatus::NODE_RUNNING;
}

void AI_SwampSpiderRangeAttack::Run() {
    if (count.Strikes()) ShowShot();
    // The web lands even if the attack was too short to show its flight.
    if (!count.IsOver()) return;
    Land();
    actionDone = true;
    status = BTStatus::NODE_SUCCESS;
}

void AI_SwampSpiderRangeAttack::ShowShot() {
    // Points from the landing spot back to the spider. From a spider at Y 20 to a spot at Y 13
    // straight below, the length is 7 and the direction is Up.
    const FPVector2 way = entity()->GetPosition() - targetPosition;
    gameFrame.Send(entityRef, SwampSpiderShootEvent{way.Magnitude().AsFloat(), way.Normalized()});
}

void AI_SwampSpiderRangeAttack::Land() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // Searches around the landing spot, not around the spider. The original target gets no special
    // treatment and is hurt only if it is within the radius.
    for (const EntityRef& enemy :
         SearchEnemyExtension::ScanEnemiesByDistance(gameFrame, entityRef, targetPosition, damageRadius))
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
}

void AI_SwampSpiderRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The landing spot has to be stored, because it cannot be worked out again once the target has
    // moved.
    ar(targetPosition, count.frameCount, count.attackComplete, actionDone);
}

AI_SwampSpiderRangeAttackSequence::AI_SwampSpiderRangeAttackSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : AI_RetreatedRangeAttack(gameFrame, entityRef,
                              std::make_unique<AI_SwampSpiderRangeAttack>(gameFrame, entityRef, true),
                              std::make_unique<AI_SwampSpiderRangeAttack>(gameFrame, entityRef, false)) {}

}  // namespace battle
