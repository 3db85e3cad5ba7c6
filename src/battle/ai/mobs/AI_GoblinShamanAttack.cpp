/*
 * Throws a blast at a point beside the target and waits out the rest of the attack time. The
 * target comes from the sequence and is checked on each visit, so the attack fails as soon as the
 * target is lost, even after the shot. The blast does the damage and a separate projectile shows
 * it, with the same point and speed. The sequence turns the unit before the attack, because the
 * attack itself doesn't.
 */
#include "battle/ai/mobs/AI_GoblinShamanAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr FP bulletSpeed = 11;
constexpr FP explosionRadius = 3;

}  // namespace

AI_GoblinShamanAttack::AI_GoblinShamanAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetDistanceAttackDelay(), config()->GetDistanceAttackRateInFrameCount()},
      damage(config()->GetDistanceDamageFP()),
      bullet(config()->GetBullet()) {}

void AI_GoblinShamanAttack::Visit() {
    const auto target = TargetUnit();
    if (!target || !target->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        count.Start();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::RangeAttack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // The point is worked out when the shot leaves, from where the target is by then, not from
        // where it was at the start. It lies one explosionRadius from the target along the fixed
        // Forward axis: a target that stands still is 3 units from the centre, right at the rim.
        if (count.Strikes())
            Shoot(target->TransformComponent.position + FPVector3::Forward * explosionRadius);
        // Success comes only when the whole attack time is over, so the reload starts after it and
        // not with the shot.
        if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_GoblinShamanAttack::Shoot(const FPVector3& point) {
    ShootBlast(gameFrame, entityRef, point, damage, bulletSpeed, explosionRadius);
    VisualProjectileData shot;
    shot.entityRef = entityRef;
    shot.targetPosition = point;
    shot.speed = bulletSpeed.AsFloat();
    shot.viewName = bullet;
    shot.type = VisualProjectileType::Special;
    gameFrame.Send(shot);
}

// After a completed shot the sequence lets go of its target. An attack broken off earlier leaves
// the target set.
void AI_GoblinShamanAttack::Stop() {
    if (count.attackComplete) parent->SetTarget({});
}

void AI_GoblinShamanAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count.frameCount, count.attackComplete);
}

AI_GoblinShamanRangeAttackSequence::AI_GoblinShamanRangeAttackSequence(GameFrame& gameFrame,
                                                                       const EntityRef& entityRef,
                                                                       FP minScanDistance)
    : TargetedSequence(gameFrame, entityRef) {
    // The search takes a lower and an upper distance, and minScanDistance comes from whoever
    // builds the sequence.
    SetChildren({IfLoaded(),
                 LookFor(minScanDistance, config()->GetFixedFloatValue(Parameter::distance_attack_range, 0)),
                 Make<AI_TurnToTarget>(), Make<AI_GoblinShamanAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

}  // namespace battle
