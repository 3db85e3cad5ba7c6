/*
 * Runs a fire attack as a tree node and builds two sequences around it, one for a boss and one for
 * the small dragon. The visit to a ready node starts the count and the animation; later visits ask
 * the count when to burn and when to succeed. Only Burn() looks for targets, so an attack that has
 * started goes on even if nobody is ahead any more.
 */
#include "battle/ai/bosses/AI_DragonFireAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_DragonFireAttack::AI_DragonFireAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetBurningAttackDelay(), config()->GetBurningAttackRateInFrameCount()},
      range(config()->GetBurningAttackRangeFP()),
      angle(config()->GetAttackAngleFP()),
      damage(config()->GetFixedFloatValue(Parameter::burning_damage, 0)),
      endFire(config()->GetFixedFrameValue(Parameter::end_fire, 0)) {}

void AI_DragonFireAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        count.Start();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::RangeAttack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        if (count.Strikes()) Burn();
        // Tests for equality, so the flame goes out here only if the burn has already happened by
        // step endFire. If endFire comes before the burn, only Stop() sends the event.
        if (count.frameCount == endFire && count.attackComplete)
            gameFrame.Send(entityRef, StopDragonFireEvent{});
        if (count.IsOver()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_DragonFireAttack::Burn() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    for (const EntityRef& enemy :
         SearchEnemyExtension::ScanTargetsByDistanceAndSector(gameFrame, entityRef, range, angle))
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
}

void AI_DragonFireAttack::Stop() { gameFrame.Send(entityRef, StopDragonFireEvent{}); }

void AI_DragonFireAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // Only the progress is stored; the constructor reads the other values from the config.
    ar(count.attackComplete, count.frameCount);
}

AI_DragonFireAttackSequence::AI_DragonFireAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef),
      attackDistance(config()->GetBurningAttackRangeFP()),
      angle(config()->GetAttackAngleFP()) {
    const int32_t reload = config()->GetFixedFrameValue(Parameter::burning_attack_reload_time, 20);
    auto first = Make<AI_ReloadOnce>(reload);
    // Taken before the move below hands the node over to the child list.
    reloadOnce = first.get();
    SetChildren({std::move(first), IfLoaded(), Make<AI_DragonFireAttack>(), Make<AI_Reload>(reload)});
}

bool AI_DragonFireAttackSequence::RequestInterrupt() {
    // The scan comes first, so CheckReload() is called only when an enemy is in reach.
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, attackDistance, angle, false).IsValid() &&
           CheckReload();
}

AI_DragonAttackSequence::AI_DragonAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // There is no AI_ReloadOnce here, so unlike the boss this dragon doesn't begin with a wait.
    SetChildren({IfLoaded(), LookFor(config()->GetBurningAttackRangeFP(), config()->GetAttackAngleFP()),
                 Make<AI_DragonFireAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::attack_reload_time, 32))});
}

}  // namespace battle
