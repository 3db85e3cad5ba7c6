/*
 * Picks the nearest enemy that passes both the reach test of an Attack and a test of the hero's
 * view sector.
 */
#include "battle/combat/targeting/HeroEnemyScanner.h"

#include "battle/combat/targeting/Attack.h"
#include "battle/combat/targeting/Sector.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle::HeroEnemyScanner {

EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP distance, FP delay, FP angle,
                    const FastList<EntityRef>* excludeEntities) {
    FastList<EntityRef>& enemies = frame.SearchEntities(entityRef, AllegianceType::Enemy);
    // The exclusions must come before UnitsOf, which reads the list in place with the count it had
    // at the call.
    if (excludeEntities) {
        for (const EntityRef& excluded : *excludeEntities) enemies.Remove(excluded);
    }
    const TransformComponent& hero = frame.GetGameEntity(entityRef)->TransformComponent;
    const Attack attack(frame, entityRef, distance, delay);
    const ViewSector sector(hero, angle);
    // The distance from Nearest goes unused, because Hits measures for itself and adds the
    // target's radius.
    return Nearest(UnitsOf(frame, enemies), hero.position, [&](const GameEntity& enemy, FP) {
        return attack.Hits(enemy) && sector.Contains(enemy.TransformComponent);
    });
}

}  // namespace battle::HeroEnemyScanner
