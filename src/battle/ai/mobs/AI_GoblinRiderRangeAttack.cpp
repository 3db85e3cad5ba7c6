/*
 * Holds on to one target and shoots homing projectiles at it at a steady rate, riding up the level
 * when the target gets close. Each visit runs the current phase and then Attack(), so the attack
 * count also goes on during a retreat. Scan() picks the target and the first phase, Move lasts one
 * visit and leads to Wait, and Wait can lead back to Move. Attack() returns to Scan once the
 * target is gone or can't be attacked.
 */
#include "battle/ai/mobs/AI_GoblinRiderRangeAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// How much longer a retreat is than the reach of the shot.
constexpr FP extraRetreat = 4;
// How far a rider turns its body to shoot, in degrees.
constexpr float riderTurnAngle = 60;

}  // namespace

// A forward_direction of -1 makes the rider look backwards. If the value is absent, the default of
// 1 leaves inverse false.
AI_GoblinRiderRangeAttack::AI_GoblinRiderRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackTime(config()->GetAttackRateInFrameCount()),
      attackDelay(config()->GetAttackDelay()),
      damage(config()->GetDamageFP()),
      angle(config()->GetAttackAngleFP()),
      attackDistance(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0)),
      bullet(config()->GetBullet()),
      inverse(config()->GetIntValue(Parameter::forward_direction, 1) == -1) {}

void AI_GoblinRiderRangeAttack::Visit() {
    switch (currentState) {
        case Phase::Scan:
            if (!Scan()) {
                status = BTStatus::NODE_SUCCESS;
                return;
            }
            break;
        case Phase::Move:
            RideAway();
            break;
        case Phase::Wait:
            // A retreat under way is finished first. Without the IsMoving test, a close target
            // would push the end of the retreat further away again and again.
            if (IsTargetTooClose() && !entity()->MoveComponent.IsMoving) currentState = Phase::Move;
            break;
    }
    Attack();
}

bool AI_GoblinRiderRangeAttack::Scan() {
    targetRef = MobEnemyScanner::ScanEnemy(gameFrame, entityRef, attackDistance, angle, inverse);
    if (!targetRef.IsValid()) return false;
    currentState = IsTargetTooClose() ? Phase::Move : Phase::Wait;
    // This impulse belongs to the first shot. Attack() sends the one for each later shot when it
    // restarts the count.
    gameFrame.Send(entityRef, TurnEvent{entityRef, targetRef, riderTurnAngle, true, AttackType::Range},
                   ApplyImpulseEvent{AnimImpulse::Attack, true});
    currentAttackTime = 0;
    return true;
}

bool AI_GoblinRiderRangeAttack::IsTargetTooClose() const {
    // The squares are compared, which saves a root. With an attackDistance of 9 the limit is 81 /
    // 3 = 27, so a target nearer than about 5.2 is too close, or some 58% of the reach. A lost
    // target counts as not too close.
    const auto target = FindUnit(targetRef);
    return target && FPVector2::DistanceSquared(entity()->GetPosition(), target->GetPosition()) <
                         attackDistance * attackDistance / FP::_3;
}

void AI_GoblinRiderRangeAttack::RideAway() {
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
    // The way leads up the level, not straight away from the target. A reach of 9 gives a retreat
    // of 9 + 4 = 13 from the present position.
    entity()->SetMoveTarget(entity()->GetPosition() + FPVector2::Up * (attackDistance + extraRetreat));
    currentState = Phase::Wait;
}

// The visit that finds the target already counts as 1. With an attackDelay of 5 and an attackTime
// of 20, shots leave on visits 5, 25 and 45. The delay must not exceed attackTime, or the count
// would restart before it got there.
void AI_GoblinRiderRangeAttack::Attack() {
    const auto target = FindUnit(targetRef);
    if (!target || !target->IsAttackable()) {
        currentState = Phase::Scan;
        return;
    }
    currentAttackTime++;
    if (currentAttackTime == attackDelay) {
        // The first call sends the projectile that carries the damage, the second shows it. Both
        // need the same speed to stay together.
        ShootHomingProjectile(gameFrame, entityRef, targetRef, damage, usualBulletSpeed);
        ShowHomingProjectile(gameFrame, entityRef, targetRef, usualBulletSpeed, bullet);
    }
    if (currentAttackTime == attackTime) {
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
        currentAttackTime = 0;
    }
}

void AI_GoblinRiderRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    auto stored = static_cast<uint8_t>(currentState);
    ar(targetRef, currentAttackTime, stored);
    // Checked before the cast, so that a bad number can't become a phase. Wait is the highest
    // value, and a phase added after it has to replace it here.
    ar.Require(stored <= static_cast<uint8_t>(Phase::Wait), "A rider is in an unknown phase");
    currentState = static_cast<Phase>(stored);
}

AI_GoblinRiderRangeAttackSequence::AI_GoblinRiderRangeAttackSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The same reach and angle as in the attack's own scan, so the sequence doesn't start for a
    // target the rider couldn't pick.
    SetChildren({LookFor(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0),
                         config()->GetAttackAngleFP()),
                 Make<AI_GoblinRiderRangeAttack>()});
}

}  // namespace battle
