/*
 * Runs a timed sweep, counted in visits. The first visit resets the counter and the list of
 * enemies already hit, later ones turn the frame number into a share of the turn, and the derived
 * class decides in HasPassed() whom the blade has reached.
 */
#include "battle/ai/heroes/SweepingAttack.h"

#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle {

SweepingAttack::SweepingAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroAttackLeaf(gameFrame, entityRef),
      reach(attackDistance),
      attackEnd(config()->GetFixedFrameValue(Parameter::attack_end, 0)),
      damage(config()->GetHeroDamageFP()) {}

void SweepingAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        frameCount = 0;
        damaged.Clear();
        OnStart();
        VisualFunc();
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        // With an attackDelay of 10 and an attackEnd of 20, frame 11 gives 0.1 and frame 20 gives
        // 1. If attackEnd isn't above attackDelay, no frame qualifies, which also rules out a
        // division by zero.
        if (frameCount > attackDelay && frameCount <= attackEnd)
            Attack(FP(frameCount - attackDelay) / FP(attackEnd - attackDelay));
        if (frameCount < attackRate) return;
        OnEnd();
        status = BTStatus::NODE_SUCCESS;
    }
}

void SweepingAttack::Attack(FP currentPercent) {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    const FPVector2 position = entity()->GetPosition();
    FPVector2 right = entity()->GetForward();
    right.Rotate(FPMath::Cos(FPMath::Deg2Rad(90)), FPMath::Sin(FPMath::Deg2Rad(90)));

    for (const GameEntity& enemy : EnemiesOf(gameFrame, entityRef)) {
        const EntityRef& target = enemy.entity.entityRef;
        // The enemy's radius is added, so touching its edge is enough.
        const FP distance = enemy.TransformComponent.Radius + reach;
        if (damaged.Contains(target) || !SearchEnemyExtension::CanApplyDamage(gameFrame, entityRef, target) ||
            FPVector2::DistanceSquared(position, enemy.GetPosition()) > distance * distance ||
            !HasPassed(right, (enemy.GetPosition() - position).Normalized(), currentPercent)) {
            continue;
        }
        damageSystem->SendDamage(entityRef, target, damage, DamageType::Normal);
        damaged.Add(target);
    }
}

FP SweepingAttack::SignedAngle(const FPVector2& from, const FPVector2& to) {
    // Clamped, because Acos() fails if rounding gives a cosine above 1, and the blade would miss the enemy.
    const FP cosine =
        FPMath::Clamp(FPVector2::Dot(from, to) / (from.Magnitude() * to.Magnitude()), FP::Minus_1, FP::_1);
    const FP angle = FPMath::Rad2Deg(FPMath::Acos(cosine));
    // The sign of the cross product gives the side: from (1, 0) to (0, -1) it is -1, so the result
    // is -90. Opposite directions give 0 and thus +180.
    return from.X * to.Y < from.Y * to.X ? -angle : angle;
}

}  // namespace battle
