/*
 * Launches a homing projectile that carries its damage with it as a DamageBlock.
 */
#include "battle/ai/units/Shooting.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/targeting/ProjectileSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

void ShootHomingProjectile(GameFrame& gameFrame, const EntityRef& source, const EntityRef& target, FP damage,
                           FP speed, const EntityRef& damageEffect) {
    DamageBlock block;
    block.sourceRef = source;
    block.targetRef = target;
    block.AddDamage(Damage(damage));
    // The source must still exist. The shot starts one up vector above its position.
    const FPVector3 start = gameFrame.GetGameEntity(source)->TransformComponent.position + FPVector3::Up;
    if (const auto projectile = gameFrame.CreateHomingProjectile(start, speed, block)) {
        gameFrame.GetSystem<ProjectileSystem>()->Shoot(projectile->entity.entityRef, damageEffect);
    } else {
        // Without a projectile nothing would carry the effect to the target, so it is ended here.
        DamageEffectsSystem::AbortDamageEffect(gameFrame, damageEffect);
    }
}

}  // namespace battle
