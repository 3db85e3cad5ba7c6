/*
 * Fires a volley of homing projectiles at one enemy and spreads the rest over others once that one
 * should be dead. RequestInterrupt() picks the target; Visit() starts the animation, lets Volley()
 * shoot after attackDelay steps and succeeds after attackRate steps. The sequence puts a check for
 * a loaded weapon before the attack and a reload after it.
 */
#include "battle/ai/heroes/AI_FireMageRangeAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/targeting/HeroEnemyScanner.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {
// The hero's damage is shared out among the projectiles and each share is rounded to a whole
// number, so the total can differ a little: 100 over 3 projectiles gives 33 each, 99 in all.
AI_FireMageRangeAttack::AI_FireMageRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroAttackLeaf(gameFrame, entityRef),
      projectileCount(config()->GetIntValue(Parameter::attack_projectile_count, 0)),
      damage(FPMath::RoundToInt(config()->GetHeroDamageFP() / projectileCount)),
      bullet(config()->GetBullet()) {}

bool AI_FireMageRangeAttack::RequestInterrupt() {
    currentTargetRef = Scan();
    return currentTargetRef.IsValid();
}

// Scans only when no target is set. A target that has died gives false without a new scan, and
// Visit() then drops it.
bool AI_FireMageRangeAttack::HasTarget() {
    return currentTargetRef.IsValid() ? IsAlive(currentTargetRef) : RequestInterrupt();
}

void AI_FireMageRangeAttack::Visit() {
    if (!HasTarget()) {
        currentTargetRef = {};
        status = BTStatus::NODE_FAILURE;
    } else if (status == BTStatus::NODE_READY) {
        frameCount = 0;
        attacked = false;
        targets.Clear();
        Animate();
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        // The flag keeps this to one volley per attack, since frameCount stays at or above
        // attackDelay afterwards.
        if (frameCount >= attackDelay && !attacked) {
            attacked = true;
            if (projectileCount > 0) Volley();
            currentTargetRef = {};
        }
        if (frameCount < attackRate) return;
        currentTargetRef = {};
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_FireMageRangeAttack::Volley() {
    const auto healthOf = [&](const EntityRef& unit) {
        return gameFrame.GetGameEntity(unit)->HealthComponent.healthAmount;
    };
    // An estimate that is kept only here, so that the volley can be shared out before its
    // projectiles have hit.
    FP health = healthOf(currentTargetRef);
    for (int32_t i = 0; i < projectileCount; i++) {
        VisualShoot(currentTargetRef);
        Shoot(currentTargetRef);
        health -= damage;
        // The volley moves on when the estimate falls below zero, not at zero. With 100 health and
        // 40 damage it goes 60, 20, -20, so the third projectile is the last for this enemy.
        if (health >= 0) continue;
        targets.Add(currentTargetRef);
        currentTargetRef =
            HeroEnemyScanner::ScanEnemy(gameFrame, entityRef, attackDistance, 0, angle, &targets);
        // Without another living enemy, the rest of the volley isn't shot.
        if (!IsAlive(currentTargetRef)) return;
        health = healthOf(currentTargetRef);
    }
}

void AI_FireMageRangeAttack::Shoot(const EntityRef& target) {
    ShootHomingProjectile(gameFrame, entityRef, target, damage, usualBulletSpeed);
}

void AI_FireMageRangeAttack::VisualShoot(const EntityRef& target) {
    // These random numbers shape only the flight on screen. The damage comes from the projectile
    // that Shoot() sends.
    const auto random = gameFrame.GetSystem<RandomSystem>();
    const FP distance =
        FPVector2::Distance(entity()->GetPosition(), gameFrame.GetGameEntity(target)->GetPosition());
    // Each ball flies a way of its own, first up and aside, then ahead.
    const FP side(random->VisualRandomNext(-6.0f, 6.0f));
    const FP up(random->VisualRandomNext(0.0f, 6.0f));
    const FP endSide(random->VisualRandomNext(-6.0f, 6.0f));
    const FP ahead(random->VisualRandomNext(0.0f, 6.0f));
    VisualProjectileData shot;
    shot.entityRef = entityRef;
    shot.targetRef = target;
    shot.handler1 = Handler::CreateHandlerFromDirection(FPVector3(side, up, 0), distance, FP::_0_50);
    shot.handler2 = Handler::CreateHandlerFromDirection(FPVector3(endSide, 0, ahead), distance, FP::_0_50);
    shot.speed = usualBulletSpeed.AsFloat();
    shot.viewName = bullet;
    gameFrame.Send(shot);
    gameFrame.Send(entityRef, ShootEvent{});
}

void AI_FireMageRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(attacked, frameCount, attackDelay, currentTargetRef, targets);
}

AI_FireMageRangeAttackSequence::AI_FireMageRangeAttackSequence(GameFrame& gameFrame,
                                                               const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto leaf = Make<AI_FireMageRangeAttack>();
    // The pointer must be taken before the leaf is moved into the children. RequestInterrupt()
    // uses it to set the target before the attack starts.
    attack = leaf.get();
    SetChildren(
        {IfLoaded(), std::move(leaf), Make<AI_Reload>(config()->GetIntValue(Parameter::reload_time, 0))});
}

}  // namespace battle
