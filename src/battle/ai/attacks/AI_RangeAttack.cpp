/*
 * Implements shooting at a target with homing projectiles, on the move or standing, and the
 * sequences built around it. The shooting nodes count steps from their first visit and fire when
 * the shot is due, launching the projectile and its visible counterpart separately. The far attack
 * applies to units at a distance from the squad, and the retreating variant shoots, falls back and
 * shoots again. The nodes take their target from the parent, so a scan has to come before them in
 * a sequence.
 */
#include "battle/ai/attacks/AI_RangeAttack.h"

#include "battle/ai/leaves/JumpLeaves.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/ai/tree/BehaviourTreeConditionalNode.h"
#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Passed to each of the three timed turns in AI_RetreatedRangeAttack.
constexpr int32_t turnTime = 12;

}  // namespace

// The flags build on each other: stop counts only together with moving, and turn only when both
// are set. Without moving, the node leaves the unit's movement alone.
AI_RangeAttack::AI_RangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                               bool turn)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      moving(moving),
      stop(stop),
      turn(turn),
      bullet(config()->GetBullet()) {}

void AI_RangeAttack::Visit() {
    // The target is looked up again on every visit, so losing it before the shot means that no
    // projectile is fired.
    const auto enemy = TargetUnit();
    if (!enemy || !enemy->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        Start(*enemy);
    } else if (status == BTStatus::NODE_RUNNING) {
        Run(*enemy);
    }
}

void AI_RangeAttack::Start(const GameEntity& target) {
    GameEntity& unit = *entity();
    status = BTStatus::NODE_RUNNING;
    if (moving && stop) {
        unit.MoveComponent.StopMove();
        if (turn) unit.Face(target.TransformComponent.position);
        gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetRunState()});
    } else if (moving) {
        unit.SetMoveTarget(target.GetPosition());
    }
    // Counts from 1 instead of 0, so a shot comes one step earlier than a strike with the same delay.
    count.Start(1);
    Animation();
}

void AI_RangeAttack::Run(const GameEntity& target) {
    if (moving && !stop) {
        // As long as the shot is pending, the unit heads for the target and the end point is kept
        // 10 units beyond it. Afterwards that point stays fixed, and the unit runs on to it.
        if (!count.attackComplete) lastPos = target.GetPosition() + entity()->GetForward() * FP::_10;
        entity()->SetMoveTarget(count.attackComplete ? lastPos : target.GetPosition());
    }
    if (count.Strikes()) {
        Shoot();
        // The shown projectile must get the same target and speed as the one that Shoot()
        // launches, or the two would not match.
        VisualShoot();
    }
    if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
}

void AI_RangeAttack::Animation() { gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true}); }

void AI_RangeAttack::Shoot() {
    const EntityRef target = parent->GetTarget();
    ShootHomingProjectile(gameFrame, entityRef, target, damage, bulletSpeed, GetDamageEffect(target));
}

void AI_RangeAttack::VisualShoot() {
    ShowHomingProjectile(gameFrame, entityRef, parent->GetTarget(), bulletSpeed, bullet, FP::_0_05,
                         FP::_0_20);
}

void AI_RangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // Rate, delay and bulletSpeed are stored here too, so reading a snapshot replaces the values
    // that the constructor set.
    ar(count.frameCount, count.attackComplete, lastPos, count.rate, count.delay, bulletSpeed);
}

AI_RangeAttackSequence::AI_RangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool moving,
                                               bool stop, bool turn)
    : BehaviourTreeSequence(gameFrame, entityRef),
      scanDistance(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0)) {
    // Without a configured distance_attack_range the scan gets a distance of 0, and without a
    // reload_time the reload is 0.
    SetChildren({IfLoaded(), Make<AI_ScanEnemy>(scanDistance, config()->GetAttackAngleFP()),
                 Make<AI_TurnToTarget>(), Make<AI_RangeAttack>(moving, stop, turn),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

// Scans afresh instead of using the parent's target, because the sequence has not picked one yet
// when it asks to interrupt.
bool AI_RangeAttackSequence::RequestInterrupt() {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance).IsValid() && CheckReload();
}

// Takes its delay and rate from the distance attack settings, while AI_RangeAttack uses those of
// the ordinary attack.
AI_StayedRangeAttack::AI_StayedRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool once,
                                           FP bulletSpeed)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetDistanceAttackDelay(), config()->GetDistanceAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      bulletSpeed(bulletSpeed),
      bullet(config()->GetBullet()),
      once(once) {}

void AI_StayedRangeAttack::Visit() {
    // A one-time shot that is done succeeds before the target is looked at. Otherwise a missing
    // target would fail the node and keep the sequence from getting past it. actionDone is needed
    // as well as attackComplete, so that the node doesn't end right after the shot, while the
    // attack still has steps to run.
    if (once && count.attackComplete && actionDone) {
        status = BTStatus::NODE_SUCCESS;
        return;
    }
    const auto enemy = TargetUnit();
    if (!enemy || !enemy->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        count.Start();
        entity()->MoveComponent.StopMove();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        if (count.Strikes()) Shoot();
        // The node keeps running after the shot until the attack's full time has passed.
        if (!count.IsOver()) return;
        actionDone = true;
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_StayedRangeAttack::Shoot() {
    const EntityRef target = parent->GetTarget();
    ShootHomingProjectile(gameFrame, entityRef, target, damage, bulletSpeed);
    ShowHomingProjectile(gameFrame, entityRef, target, bulletSpeed, bullet);
}

void AI_StayedRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // actionDone is stored so that a unit restored from a snapshot doesn't repeat its one-time
    // shot.
    ar(count.frameCount, count.attackComplete, actionDone);
}

FarAttackSequence::FarAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef),
      farthest(config()->GetFixedFloatValue(Parameter::range_attack_max_distance, 18)) {
    const FP nearest = config()->GetFixedFloatValue(Parameter::range_attack_min_distance, 10);
    // Squared once here, so that the check needs no square root. The default of 10 gives 100.
    fastDistance = nearest * nearest;
}

std::unique_ptr<BehaviourTreeNode> FarAttackSequence::IfFarAway() {
    return BehaviourTreeConditionalNode::Of<&FarAttackSequence::IsNearGoldRunner>(*this);
}

// Returns true when the unit is far from the squad, despite the name. With a minimum of 10, a unit
// 12 away passes (144 >= 100) and one 8 away does not (64). Exactly 10 passes.
bool FarAttackSequence::IsNearGoldRunner() {
    const FPVector2 squad = gameFrame.SquadPosition().AsFPVector2();
    return FPVector2::DistanceSquared(entity()->GetPosition(), squad) >= fastDistance;
}

// The distance is tested first, so a unit that is too close neither looks for an enemy nor checks
// its reload.
bool FarAttackSequence::RequestInterrupt() { return IsNearGoldRunner() && scan->HasEnemy() && CheckReload(); }

// The first shot is fired once, and its node then just succeeds on later runs. The second may be
// fired on every run.
AI_RetreatedRangeAttack::AI_RetreatedRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : AI_RetreatedRangeAttack(
          gameFrame, entityRef,
          std::make_unique<AI_StayedRangeAttack>(gameFrame, entityRef, true, usualBulletSpeed),
          std::make_unique<AI_StayedRangeAttack>(gameFrame, entityRef, false, usualBulletSpeed)) {}

// Takes both shots from the caller, so that other kinds of shot can use the same retreat.
AI_RetreatedRangeAttack::AI_RetreatedRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                                 std::unique_ptr<BehaviourTreeNode> firstShot,
                                                 std::unique_ptr<BehaviourTreeNode> shot)
    : FarAttackSequence(gameFrame, entityRef) {
    const FP angle = config()->GetAttackAngleFP();
    // After the first shot the unit turns to the fixed forward direction and retreats. It then has
    // to turn back and scan again, because the target may have moved or been lost in the meantime.
    SetChildren({IfFarAway(), LookFor(farthest, angle), Make<AI_TurnToTargetByTime>(turnTime),
                 std::move(firstShot), Make<AI_TurnToDirectionByTime>(FPVector3::Forward, turnTime),
                 Make<AI_Retreat>(config()->GetFixedFrameValue(Parameter::retreat_time, 0)),
                 Make<AI_TurnToTargetByTime>(turnTime), Make<AI_ScanEnemyAndWait>(farthest, angle),
                 std::move(shot)});
}

}  // namespace battle
