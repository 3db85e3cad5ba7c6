/*
 * Flies a beetle in a circle around a point near the squad while it shoots homing projectiles in a
 * steady rhythm. Start changes the speed mode and turn speed, each later visit moves the beetle
 * along the circle and advances the attack timer, and Stop sets walking again. Visit never reports
 * success or failure, so the flight lasts until something else ends it. Radius and speed drift
 * towards their targets by the share in percent, which grows with each visit.
 */
#include "battle/ai/mobs/AI_BeetleFlyAround.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr FP minRadius = FP(3.5f);
constexpr FP maxRadius = 6;
constexpr FP startSpeed = FP(0.005f);
constexpr FP targetSpeed = FP::_0_04;
// Added to percent at each moving visit, so the pull towards the targets strengthens over about
// 1000 visits, until percent is 1.
constexpr FP percentIncreaseValue = FP(0.001f);
// The beetle looks at a point this far ahead on its circle, in radians: two whole turns and 139 degrees.
constexpr FP angleOffsetValue = 15;
// The middle of the circle, relative to the squad.
constexpr FPVector2 offset(0, 3);

FP DrawRadius(GameFrame& frame) {
    const auto random = frame.GetSystem<RandomSystem>();
    return random ? random->GameAdditionalRandomNextFP(minRadius, maxRadius) : minRadius;
}

void Turn(FPVector2& direction, FP angle) { direction.Rotate(FPMath::Cos(angle), FPMath::Sin(angle)); }

}  // namespace

// The side on which the beetle is built fixes its sense of rotation: an X of 0 or more gives sign
// 1, a negative X gives -1.
AI_BeetleFlyAround::AI_BeetleFlyAround(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      targetRadius(DrawRadius(gameFrame)),
      sign(entity()->GetPosition().X >= 0 ? FP::_1 : FP::Minus_1),
      distanceAttackRate(config()->GetFixedFrameValue(Parameter::distance_attack_rate, 27)),
      distanceAttackDelay(config()->GetFixedFrameValue(Parameter::distance_attack_delay, 14)),
      distance(config()->GetFixedFloatValue(Parameter::attack_fly_range, 0)),
      angleSpeed(config()->GetFixedFloatValue(Parameter::fly_turn_speed, 0)),
      angleSpeedDefault(config()->GetFixedFloatValue(Parameter::turn_angle, 0)),
      damage(config()->GetDamageFP()),
      attackRange(config()->GetDistanceAttackRangeFP()),
      bullet(config()->GetBullet()),
      currentSpeed(startSpeed) {}

bool AI_BeetleFlyAround::IsFlyAround() {
    return SearchEnemyExtension::ScanByDistance(gameFrame, entityRef, distance) ||
           SearchEnemyExtension::ScanGoldRunnerByDistance(gameFrame, entityRef, distance);
}

void AI_BeetleFlyAround::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    FlyOn();
    // attack means that this round's shot is done. With the defaults 14 and 27, shots fall due at
    // visits 15, 42 and 69 after Start, 27 apart.
    if (currentTime >= distanceAttackDelay && !attack) Attack();
    if (currentTime >= distanceAttackRate && attack) {
        attack = false;
        currentTime = 0;
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
    }
    frameCount++;
    currentTime++;
}

void AI_BeetleFlyAround::Start() {
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Stay);
    entity()->MoveComponent.rotateSpeed = angleSpeed;
    frameCount = 0;
    currentTime = 0;
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
    status = BTStatus::NODE_RUNNING;
}

// Sets the beetle's position directly. MoveSystem has already moved the other units in this step.
void AI_BeetleFlyAround::FlyOn() {
    FPVector2 lookDirection, position;
    GetPositionByAngle(lookDirection, position);
    entity()->TransformComponent.SetPosition(position.AsFPVector3());
    entity()->SetTargetDirection(lookDirection.AsFPVector3());
}

void AI_BeetleFlyAround::GetPositionByAngle(FPVector2& lookDirection, FPVector2& position) {
    const FPVector2 centre = gameFrame.SquadPosition().AsFPVector2() + offset;
    // Measured from the beetle's real place each time, so the circle follows the squad when it
    // moves.
    const FPVector2 fromCentre = entity()->GetPosition() - centre;
    percent = FPMath::Clamp01(percent + percentIncreaseValue);
    currentRadius = fromCentre.Magnitude();
    // Closes part of the gap: radius 8, targetRadius 5 and percent 0.1 give 8 - 0.3 = 7.7. At
    // percent 1 the radius is the target itself.
    currentRadius += percent * (targetRadius - currentRadius);
    currentSpeed += percent * (targetSpeed - currentSpeed);

    dir = fromCentre.Normalized();
    // Copied before dir is turned, so that both angles count from the old place on the circle.
    lookDirection = dir.Normalized();
    Turn(dir, sign * currentSpeed);
    position = centre + dir * currentRadius;
    Turn(lookDirection, angleOffsetValue * sign);
    // Makes the point ahead on the circle into a direction seen from the new position.
    lookDirection = centre + lookDirection * currentRadius - position;
}

void AI_BeetleFlyAround::Attack() {
    const EntityRef target = SearchEnemyExtension::ScanByDistance(gameFrame, entityRef, attackRange, 0);
    if (target.IsValid()) Shoot(target);
    // Set even when nobody was in range: that shot is skipped, and the next try waits for the next
    // round.
    attack = true;
}

void AI_BeetleFlyAround::Shoot(const EntityRef& target) {
    // Both calls must get the same target and speed, or the bullet shown would no longer match the
    // one that carries the damage.
    ShootHomingProjectile(gameFrame, entityRef, target, damage, usualBulletSpeed);
    ShowHomingProjectile(gameFrame, entityRef, target, usualBulletSpeed, bullet);
}

void AI_BeetleFlyAround::Stop() {
    entity()->MoveComponent.rotateSpeed = angleSpeedDefault;
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
}

void AI_BeetleFlyAround::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(attack, frameCount, percent, currentTime, currentRadius, currentSpeed, dir);
    // Stored, because the constructor of a restored node has chosen other values.
    ar(targetRadius, sign);
}

AI_SwampBeetleFlyAroundSequence::AI_SwampBeetleFlyAroundSequence(GameFrame& gameFrame,
                                                                 const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto fly = Make<AI_BeetleFlyAround>();
    // Taken before the move empties "fly". The node itself stays at its address, so the pointer
    // holds while the node lives.
    beetleFly = fly.get();
    SetChildren({IfWanted(), std::move(fly)});
}

}  // namespace battle
