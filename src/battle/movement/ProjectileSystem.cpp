/*
 * Keeps a list of the shots in flight, moves them step by step and turns arrivals into damage. The
 * list holds only references, while the projectiles themselves live in the frame's entities.
 * Simulate() moves all shots before it deals any damage, so a hit can't influence another shot's
 * flight in the same step. The two passes communicate through the complete flag, which a flight
 * step sets instead of moving the shot on.
 */
#include "battle/movement/ProjectileSystem.h"

#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/world/Entities.h"

namespace battle {
namespace {

// Calls a function with the record of a projectile, whichever kind it is.
template <class Function>
void WithProjectile(Entities& entities, const EntityRef& ref, Function function) {
    if (ref.entityType == EntityTypes::HomingProjectile) function(entities.HomingProjectile(ref.index));
    if (ref.entityType == EntityTypes::PositionalProjectile)
        function(entities.PositionalProjectile(ref.index));
}

void Fly(GameFrame& frame, HomingProjectile& projectile) {
    // GetGameEntity() also finds a dead target, so that the shot still follows it.
    const auto target = frame.GetGameEntity(projectile.damageBlock.targetRef);
    // Refreshed before each step, which bends the flight toward a moving target.
    projectile.targetPosition = target->TransformComponent.position;
    ProjectileSystem::SimulateHomingProjectile(projectile);
}

void Fly(GameFrame&, PositionalProjectile& projectile) {
    ProjectileSystem::SimulatePositionalProjectile(projectile);
}

template <class Projectile>
void Advance(Projectile& projectile, const FPVector3& direction) {
    // The next step compares its new direction with this one to notice that the shot has passed
    // its target.
    projectile.lastDirection = direction;
    projectile.position = projectile.position + direction * projectile.speedPerFrame;
}

}  // namespace

void ProjectileSystem::Inject(Injector& inject) { inject(damageSystem); }

void ProjectileSystem::Shoot(const EntityRef& projectileRef, const EntityRef& damageEffect) {
    projectiles.Add({projectileRef, damageEffect});
}

void ProjectileSystem::Simulate(GameFrame& frame) {
    for (int32_t i = 0; i < projectiles.Count(); i++) {
        WithProjectile(frame.Entities, projectiles[i].projectileRef,
                       [&](auto& projectile) { Fly(frame, projectile); });
    }
    // The latest shot hits first.
    for (int32_t i = projectiles.Count() - 1; i >= 0; i--) {
        const ProjectileInfo info = projectiles[i];
        WithProjectile(frame.Entities, info.projectileRef, [&](auto& projectile) {
            if (!projectile.complete) return;
            Hit(frame, projectile, info.damageEffect);
            // Since the loop runs downward, removing entry i can't move an entry that it has yet
            // to visit.
            projectiles.RemoveAt(i);
            projectile.entity.Active = false;
        });
    }
}

void ProjectileSystem::Hit(GameFrame&, const HomingProjectile& projectile, const EntityRef& effect) {
    DamageBlock damage = projectile.damageBlock;
    damageSystem->SendDamage(damage, effect);
}

// The circle is centred on the target point, not on the shot, which may have flown past it.
void ProjectileSystem::Hit(GameFrame& frame, const PositionalProjectile& projectile,
                           const EntityRef& effect) {
    for (const EntityRef& enemy :
         SearchEnemyExtension::ScanEnemy(frame, projectile.damageBlock.sourceRef,
                                         projectile.targetPosition.AsFPVector2(), projectile.damageRadius)) {
        // Each enemy gets a fresh copy of the block, so nothing done to one copy carries over to
        // the next enemy.
        DamageBlock damage = projectile.damageBlock;
        damage.targetRef = enemy;
        damageSystem->SendDamage(damage, effect);
    }
}

void ProjectileSystem::Deactivate() { projectiles.FastClear(); }

void ProjectileSystem::State(base::Archive& ar) { ar(projectiles); }

void ProjectileSystem::SimulateHomingProjectile(HomingProjectile& projectile) {
    const FPVector3& target = projectile.targetPosition;
    // Only X and Z follow the target. The height is the projectile's own targetHeight.
    const FPVector3 aim(target.X, projectile.targetHeight, target.Z);
    // fastRadius is compared with a squared distance: a value of 0.25 completes the shot within
    // 0.5 of the aim.
    if (FPVector3::DistanceSquared(projectile.position, aim) <= projectile.fastRadius) {
        projectile.complete = true;
        return;
    }
    // Height approaches targetHeight at its own rate, in addition to the vertical part of the step
    // in Advance(). It changes before "way" is computed, so the direction already accounts for it.
    projectile.position.Y =
        FPMath::MoveTowards(projectile.position.Y, projectile.targetHeight, projectile.linearHeightSpeed);
    const FPVector3 way = aim - projectile.position;
    // Most shots end here, a step after they flew past the target.
    if (FPVector3::Dot(way, projectile.lastDirection) < 0 || way.Magnitude() <= 0) {
        projectile.complete = true;
        return;
    }
    Advance(projectile, way.Normalized());
}

void ProjectileSystem::SimulatePositionalProjectile(PositionalProjectile& projectile) {
    const FPVector3 direction = (projectile.targetPosition - projectile.position).Normalized();
    // A negative product means that the direction has turned round. A shot flying along +Z with
    // 0.3 left and a speed of 0.5 ends 0.2 beyond the point. In the next step its direction is -Z,
    // the product is -1, and it completes without moving. If lastDirection is still zero, the
    // product is 0 and the shot flies on.
    if (FPVector3::Dot(direction, projectile.lastDirection) < 0 || direction.Magnitude() <= 0) {
        projectile.complete = true;
        return;
    }
    Advance(projectile, direction);
}

}  // namespace battle
