/*
 * Launches projectiles that carry damage, and shows ones that don't. The two Shoot functions pack
 * the damage into a DamageBlock, let the frame create the projectile and hand it to
 * ProjectileSystem. The frame may return no projectile, and then the shot is dropped.
 * ShowHomingProjectile() only sends an event with the data for the view, so it hurts nobody. The
 * source must exist in all three, and for the last one the target too.
 */
#include "battle/ai/attacks/Shooting.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void ShootHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target,
                           const Damage& damage, FP speed, const EntityRef& damageEffect) {
    DamageBlock block;
    block.sourceRef = source;
    block.targetRef = target;
    block.AddDamage(damage);
    // Starts one unit above the shooter's position, whereas a blast starts at the position itself.
    const FPVector3 start = frame.GetGameEntity(source)->TransformComponent.position + FPVector3::Up;
    if (const auto projectile = frame.CreateHomingProjectile(start, speed, block)) {
        frame.GetSystem<ProjectileSystem>()->Shoot(projectile->entity.entityRef, damageEffect);
    } else {
        // The caller made the effect before the shot. With no projectile to deliver it, it has to
        // be aborted here.
        DamageEffectsSystem::AbortDamageEffect(frame, damageEffect);
    }
}

void ShootBlast(GameFrame& frame, const EntityRef& source, const FPVector3& target, FP damage, FP speed,
                FP radius) {
    DamageBlock block;
    // The victims are only known on impact, so the shooter is entered as the target.
    block.sourceRef = source;
    block.targetRef = source;
    block.AddDamage(Damage(damage));
    const FPVector3& start = frame.GetGameEntity(source)->TransformComponent.position;
    if (const auto blast = frame.CreatePositionalProjectile(start, target, speed, block, radius))
        frame.GetSystem<ProjectileSystem>()->Shoot(blast->entity.entityRef);
}

void ShowHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target, FP speed,
                          std::string_view viewName, FP startBend, FP endBend) {
    // Scales both bends, so the curve keeps its shape at any range: at a distance of 10, a bend of
    // 0.2 amounts to 2 units. Later movement of the target doesn't change the two handlers.
    const FP distance = FPVector2::Distance(frame.GetGameEntity(source)->GetPosition(),
                                            frame.GetGameEntity(target)->GetPosition());
    VisualProjectileData shot;
    shot.entityRef = source;
    shot.targetRef = target;
    shot.handler1 = Handler::CreateHandlerFromDirection(FPVector2::Up, distance, startBend);
    shot.handler2 = Handler::CreateHandlerFromDirection(FPVector2::Up, distance, endBend);
    shot.speed = speed.AsFloat();
    shot.viewName = viewName;
    frame.Send(shot);
}

}  // namespace battle
