/*
 * Searches a unit's enemies in up to two passes, first the flying ones and then those on the
 * ground. The second pass runs only if the first finds nobody, so a distant flyer wins over a
 * close ground unit.
 */
#include "battle/combat/targeting/ArbalesterEnemyScanner.h"

#include "battle/combat/targeting/Sector.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle::ArbalesterEnemyScanner {

EntityRef ScanNearestAirEnemy(GameFrame& frame, const EntityRef& entityRef, FP attackDistance, FP angle) {
    const TransformComponent& source = frame.GetGameEntity(entityRef)->TransformComponent;
    const ViewSector sector(source, angle);
    for (const bool air : {true, false}) {
        const EntityRef target =
            Nearest(EnemiesOf(frame, entityRef), source.position, [&](const GameEntity& enemy, FP away) {
                const ParametersComponent& parameters = enemy.ParametersComponent;
                // Nearest hands over the squared distance, so the reach is squared too: a radius
                // of 1 and an attack distance of 5 allow up to 36.
                const FP reach = enemy.TransformComponent.Radius + attackDistance;
                return parameters.IsAir == air && parameters.IsTargetable && parameters.IsAttackable &&
                       away <= reach * reach && sector.Contains(enemy.TransformComponent);
            });
        if (target.IsValid()) return target;
    }
    return {};
}

}  // namespace battle::ArbalesterEnemyScanner
