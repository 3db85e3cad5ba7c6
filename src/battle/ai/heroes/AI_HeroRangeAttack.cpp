/*
 * Shoots one homing projectile per attack, with Visit() running one phase in each step. Delay
 * turns to the first target and counts down, and then a second scan decides whom to shoot.
 * ChangeTarget turns to that enemy if it isn't the first one, Shoot sends the projectile, and Wait
 * and Exit finish the attack. If no target is left, Break() ends it early.
 */
#include "battle/ai/heroes/AI_HeroRangeAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr float turnAngle = 60;
constexpr int32_t changeTargetTime = 6;
constexpr int32_t duelColdTime = 64;

}  // namespace

AI_HeroRangeAttack::AI_HeroRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroAttackLeaf(gameFrame, entityRef),
      damage(config()->GetHeroDamageFP()),
      frostDamage(config()->GetFixedFloatValue(Parameter::frost_damage, 0)),
      damageMultiplier(FP(config()->AbilityPower) / FP::_100),
      frost(HeroUtils::IsFrostMage(*config())),
      bullet(config()->GetBullet()),
      attackDelayFrameCount(attackDelay) {}

void AI_HeroRangeAttack::Visit() {
    // The first Delay step runs in the same visit as Start(), so with an attackDelay of 10 the
    // aiming ends on the tenth visit.
    if (status == BTStatus::NODE_READY) Start();
    switch (currentState) {
        case Phase::Delay:
            return Aim();
        case Phase::ChangeTarget:
            return TurnToNewTarget();
        case Phase::Shoot:
            return Fire();
        case Phase::Wait:
            if (--attackFrameCount <= 0) currentState = Phase::Exit;
            return;
        case Phase::Exit:
            currentState = Phase::Delay;
            status = BTStatus::NODE_SUCCESS;
    }
}

void AI_HeroRangeAttack::Start() {
    currentState = Phase::Delay;
    attackDelayFrameCount = attackDelay;
    currentTargetRef = Scan();
    Animate();
    status = BTStatus::NODE_RUNNING;
}

void AI_HeroRangeAttack::Aim() {
    Turn();
    if (--attackDelayFrameCount > 0) return;
    const EntityRef target = Scan();
    if (!target.IsValid()) return Break();
    currentState = target == currentTargetRef ? Phase::Shoot : Phase::ChangeTarget;
    currentTargetRef = target;
    currentChangeTargetTime = 0;
    // What remains of attackRate is spent in Wait. With a rate of 30 and a delay of 10 that is 20
    // steps; the steps for Shoot, Exit and a change of target come on top, which makes 32 visits,
    // or 38 with the change.
    attackFrameCount = attackRate - attackDelay;
    attackDelayFrameCount = attackDelay;
}

void AI_HeroRangeAttack::TurnToNewTarget() {
    currentChangeTargetTime++;
    // Goes from 1/6 in the first of the six steps to 1 in the last. The shot follows one step
    // later.
    const float percent = static_cast<float>(currentChangeTargetTime) / changeTargetTime;
    gameFrame.Send(entityRef, ChangeTarget{entityRef, currentTargetRef, percent, turnAngle});
    if (currentChangeTargetTime >= changeTargetTime) currentState = Phase::Shoot;
}

void AI_HeroRangeAttack::Fire() {
    Turn();
    if (!currentTargetRef.IsValid()) return Break();
    currentState = Phase::Wait;
    Shoot(currentTargetRef);
    VisualShoot(currentTargetRef);
}

// currentState can be left as it is, because Start() sets it back to Delay for the next attack.
void AI_HeroRangeAttack::Break() {
    gameFrame.Send(entityRef, InterruptAttackEvent{});
    status = BTStatus::NODE_SUCCESS;
}

void AI_HeroRangeAttack::Turn() {
    gameFrame.Send(entityRef, TurnEvent{entityRef, currentTargetRef, turnAngle, false, AttackType::Range});
}

void AI_HeroRangeAttack::Shoot(const EntityRef& target) {
    ShootHomingProjectile(gameFrame, entityRef, target, damage, usualBulletSpeed, GetDamageEffect(target));
}

void AI_HeroRangeAttack::VisualShoot(const EntityRef& target) {
    gameFrame.Send(entityRef, ShootEvent{});
    ShowHomingProjectile(gameFrame, entityRef, target, usualBulletSpeed, bullet);
}

// Only frost mages add an effect to the projectile. In duels it is a cold effect of a fixed
// length, elsewhere a freezing effect made from frostDamage and the multiplier, which is 1.5 for
// an AbilityPower of 150.
EntityRef AI_HeroRangeAttack::GetDamageEffect(const EntityRef& target) {
    using namespace EffectsExtension;
    if (!frost) return {};
    return gameFrame.IsPvp ? RefOf(CreateColdEffect(gameFrame, target, duelColdTime))
                           : RefOf(CreateHeroFreezingEffect(gameFrame, target, frostDamage, damageMultiplier,
                                                            /*isSpell=*/false));
}

void AI_HeroRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(attackDelay, attackFrameCount, attackDelayFrameCount, currentChangeTargetTime, currentTargetRef);
    ar.Byte(currentState);
    // This relies on ChangeTarget being the last value of Phase. The phase is stored as a number,
    // so reordering the enum would also change what stored states mean.
    ar.Require(currentState <= Phase::ChangeTarget, "A shot is in an unknown state");
}

}  // namespace battle
