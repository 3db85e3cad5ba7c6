/*
 * Chooses a target in one of two ways: by how well an enemy lies on the unit's line of sight, or
 * by distance among those that meet a caller's condition. Each search goes through EnemiesOf and
 * compares squared distances, so no root is needed for the range.
 */
#include "battle/combat/targeting/MobEnemyScanner.h"

#include "battle/combat/targeting/Sector.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle::MobEnemyScanner {
namespace {

// Returns how close an enemy is to the line of sight: 2 straight ahead, and nearly as much straight behind.
FP Alignment(const FPVector2& facing, const FPVector2& offset, FP fastDistance) {
    const FPVector2 way = offset.Normalized();
    // With a distance of 10, fastDistance is 100: straight ahead scores 1 + 1 = 2, straight to the
    // side 0 + 0.98, and straight behind 1 + 0.96 = 1.96.
    return FPMath::Abs(FPVector2::Dot(facing, way)) +
           (FP::_1 - FPVector2::DistanceSquared(facing, way) / fastDistance);
}

}  // namespace

EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP distance, FP angle,
                    bool inverseAttackDirection) {
    const TransformComponent& source = frame.GetGameEntity(entityRef)->TransformComponent;
    FPVector3 direction = source.Forward();
    // Only this copy is turned round. The sector and the alignment both use it, so they look the
    // same way.
    if (inverseAttackDirection) direction.Inverse();
    const Sector sector(direction, angle);
    const FP fastDistance = distance * distance;

    EntityRef target;
    // A later enemy must score higher than this to take over, so the first of equally aligned ones
    // stays. Nearest, in contrast, keeps the last of equals.
    FP best = FP::MinValue;
    for (const GameEntity& enemy : EnemiesOf(frame, entityRef)) {
        const FPVector3 offset = enemy.TransformComponent.position - source.position;
        const FPVector2 way = offset.AsFPVector2();
        // An enemy exactly at the distance is out here, while the other two overloads still accept
        // it. Height plays no part in this range either, as the offset is flattened first.
        if (way.SqrMagnitude() >= fastDistance || sector.IsBehind(offset)) continue;
        const FP alignment = Alignment(direction.AsFPVector2(), way, fastDistance);
        // The exact angle is the most expensive check, so it comes last.
        if (alignment <= best || !sector.Contains(offset)) continue;
        best = alignment;
        target = enemy.entity.entityRef;
    }
    return target;
}

EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP searchRadius, EnemyCondition condition) {
    // The range runs from centre to centre, with no radius of the enemy added.
    return Nearest(EnemiesOf(frame, entityRef), frame.GetGameEntity(entityRef)->TransformComponent.position,
                   [&](const GameEntity& enemy, FP away) {
                       return away <= searchRadius * searchRadius && condition(enemy.entity.entityRef);
                   });
}

EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP distance, FP angle,
                    EnemyCondition condition) {
    const TransformComponent& source = frame.GetGameEntity(entityRef)->TransformComponent;
    const Sector sector(source.Forward(), angle);
    return Nearest(EnemiesOf(frame, entityRef), source.position, [&](const GameEntity& enemy, FP away) {
        // The condition is called before the sector test, so it also sees enemies outside the
        // angle.
        return away <= distance * distance && condition(enemy.entity.entityRef) &&
               sector.Contains(enemy.TransformComponent.position - source.position);
    });
}

}  // namespace battle::MobEnemyScanner
