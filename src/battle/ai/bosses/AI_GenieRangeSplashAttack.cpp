/*
 * Throws a fireball that is spawned as a unit of its own. Every visit first checks the target and
 * fails if it is gone or can't be attacked; a running visit also turns the genie and calls Shoot()
 * when the count strikes. Shoot() asks Aim() for the direction and gives the ball its speed,
 * damage and range as custom values before it spawns. Both sequences put AI_GenieSplashCast before
 * the throw and a reload after it.
 */
#include "battle/ai/bosses/AI_GenieRangeSplashAttack.h"

#include <algorithm>

#include "battle/ai/attacks/Spawning.h"
#include "battle/ai/bosses/AI_GenieSplashCast.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t maxTries = 15;
constexpr FP firstStep = 4;
// The ball may reach the meeting point this much earlier or later than the target, in seconds.
constexpr FP tolerance = FP::_0_10;

}  // namespace

AI_GenieRangeSplashAttack::AI_GenieRangeSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      spawnEntity(config()->GetStringValue(Parameter::spawn_entity)),
      damage(config()->GetDamageFP()),
      flyDistance(config()->GetFixedFloatValue(Parameter::fly_distance, 10)),
      flySpeed(config()->GetFixedFloatValue(Parameter::fireball_speed, 5)) {}

void AI_GenieRangeSplashAttack::Visit() {
    const auto target = TargetUnit();
    if (!target || !target->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        count.Start();
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        entity()->Face(target->TransformComponent.position);
        if (count.Strikes()) Shoot(*target);
        if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_GenieRangeSplashAttack::Shoot(const GameEntity& target) {
    const FPVector2 ahead = (target.GetPosition() - entity()->GetPosition()).Normalized();
    const auto ball = MakeChild(gameFrame, entityRef, spawnEntity, ahead, 1);
    const FPVector2 direction = Aim(ball->position, target);
    // Y goes first: a direction of (1, 0) is stored as (0, 1).
    ball->rotation = {direction.Y, direction.X};
    ball->SetCustomValue(Parameter::move_speed, flySpeed);
    ball->SetCustomValue(Parameter::damage, damage);
    ball->SetCustomValue(Parameter::fly_distance, flyDistance);
    if (config()->IsBoss())
        ball->SetCustomValue(Parameter::target, gameFrame.GetConfig(parent->GetTarget())->GetGuid());
    gameFrame.Send(entityRef, DeAttachViewEvent{ball, ball->GetGuid()});
    gameFrame.GetSystem<MobGenerateSystem>()->AddActiveEnemy(SpawnChild(gameFrame, entityRef, ball));
}

// Searches the target's path for the point that ball and target reach at the same time. If none is found,
// aims at where the target will be after the ball's flight time to its current position.
FPVector2 AI_GenieRangeSplashAttack::Aim(const FPVector2& start, const GameEntity& target) const {
    const FPVector2 genie = entity()->GetPosition();
    const FPVector2 place = target.GetPosition();
    const FPVector2 forward = target.GetForward();
    const FP walkSpeed = target.MoveComponent.CurrentSpeed();
    // At least 1, so that the search never divides by zero. It treats a standing target as one
    // that walks at 1.
    const FP targetSpeed = std::max(walkSpeed, FP::_1);
    const FP ballSpeed = std::max(flySpeed, FP::_1);

    FPVector2 direction = (place - genie).Normalized();
    FP way = 0;
    FP step = firstStep;
    // These two start 2 apart, which is more than the tolerance, so the loop runs at least once.
    FP ballTime = 1;
    FP targetTime = -1;
    int32_t tries = 0;
    // Example: the target is 10 from the ball and walks straight away at 2, and the ball flies at
    // 4. The ways tried are 0, 4, 8, 12 and 10. At 12 the target needs 6 s and the ball 5.5 s, so
    // the step is halved to 2 and the way goes back to 10, where both need 5 s.
    for (; tries < maxTries && FPMath::Abs(ballTime - targetTime) >= tolerance; tries++) {
        const FPVector2 point = place + forward * way;
        targetTime = FPVector2::Distance(point, place) / targetSpeed;
        ballTime = FPVector2::Distance(point, start) / ballSpeed;
        if (targetTime < ballTime) {
            way += step;
        } else {
            step = step / 2;
            way -= step;
        }
        // Uses the point just measured, as way has already moved on to the next one.
        direction = (point - genie).Normalized();
    }
    // A target that walks away faster than the ball flies uses up all tries, because the ball is
    // late at every point. Then, with a flight of 2 s and a walking speed of 3, the aim is 6 ahead
    // of the target.
    if (tries < maxTries) return direction;
    const FP flight = FPVector2::Distance(place, start) / ballSpeed;
    return (place + forward * walkSpeed * flight - start).Normalized();
}

// Ends the turning that Visit() began with Face().
void AI_GenieRangeSplashAttack::Stop() { entity()->MoveComponent.StopRotate(); }

void AI_GenieRangeSplashAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count.frameCount, count.attackComplete);
}

AI_GenieSplashAttackSequence::AI_GenieSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(),
                 LookFor(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0),
                         config()->GetAttackAngleFP()),
                 Make<AI_GenieSplashCast>(config()->GetFixedFrameValue(Parameter::cast_time, 0)),
                 Make<AI_GenieRangeSplashAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

AI_GenieBossSplashAttackSequence::AI_GenieBossSplashAttackSequence(GameFrame& gameFrame,
                                                                   const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // Here LookFor() takes two distances instead of a distance and an angle, and AI_TurnToTarget
    // turns the genie before the cast.
    SetChildren({IfLoaded(), LookFor(0, config()->GetFixedFloatValue(Parameter::distance_attack_range, 0)),
                 Make<AI_TurnToTarget>(),
                 Make<AI_GenieSplashCast>(config()->GetFixedFrameValue(Parameter::cast_time, 0)),
                 Make<AI_GenieRangeSplashAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

}  // namespace battle
