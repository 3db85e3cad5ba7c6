/*
 * Strikes the enemies in a sector ahead after a delay. The first visit looks for targets and fails
 * if there are none; otherwise it starts the count and sends the animation, and a later visit
 * deals the damage when the count strikes. The sequence has no reload node, so the attack's own
 * count sets the pace.
 */
#include "battle/ai/bosses/AI_DragonGroundAttack.h"

#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t animations = 4;

}  // namespace

AI_DragonGroundAttack::AI_DragonGroundAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamage(0)),
      attackDistance(config()->GetAttackRangeFP()),
      angle(config()->GetAttackAngleFP()) {}

void AI_DragonGroundAttack::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    if (count.Strikes()) Strike();
    if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
}

TargetList AI_DragonGroundAttack::FindTargets() const {
    return SearchEnemyExtension::ScanSeveralEnemiesByDistanceAndSector(gameFrame, entityRef, attackDistance,
                                                                       count.delay, angle, true);
}

void AI_DragonGroundAttack::Start() {
    // Fails before the count starts and the animation is sent, so the dragon doesn't strike at the
    // air.
    if (FindTargets().Count == 0) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    count.Start();
    // Uses VisualRandomNext() and not GameRandomNext(), as the number only picks an animation.
    const int32_t animation = gameFrame.GetSystem<RandomSystem>()->VisualRandomNext(0, animations);
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true, animation});
    status = BTStatus::NODE_RUNNING;
}

void AI_DragonGroundAttack::Strike() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // Searches again, since the list from Start() isn't kept and may be out of date by now.
    for (const EntityRef& enemy : FindTargets())
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal);
}

void AI_DragonGroundAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The delay, damage, distance and angle aren't stored, because the constructor reads them from
    // the config.
    ar(count.attackComplete, count.frameCount);
}

AI_DragonGroundAttackSequence::AI_DragonGroundAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef),
      attackDistance(config()->GetAttackRangeFP()),
      angle(config()->GetAttackAngleFP()) {
    SetChildren({IfWanted(), Make<AI_DragonGroundAttack>()});
}

bool AI_DragonGroundAttackSequence::RequestInterrupt() {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, attackDistance, angle, false).IsValid();
}

}  // namespace battle
