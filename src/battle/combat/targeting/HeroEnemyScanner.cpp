#include "battle/combat/targeting/HeroEnemyScanner.h"

#include "battle/combat/targeting/Attack.h"
#include "battle/combat/targeting/Candidates.h"
#include "battle/combat/targeting/Sector.h"

namespace battle {

EntityRef HeroEnemyScanner::ScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP distance, FP delay,
                                      FP angle, const FastList<EntityRef>* excludeEntities) {
    FastList<EntityRef>& enemies = gameFrame.SearchEntities(entityRef, AllegianceType::Enemy);
    if (excludeEntities) {
        for (const EntityRef& excluded : *excludeEntities) enemies.Remove(excluded);
    }
    const TransformComponent& hero = gameFrame.GetGameEntity(entityRef)->TransformComponent;
    const Attack attack(gameFrame, entityRef, distance, delay);
    const ViewSector sector(hero, angle);
    return Nearest(UnitsOf(gameFrame, enemies), hero.position, [&](const GameEntity& enemy, FP) {
        return attack.Hits(enemy) && sector.Contains(enemy.TransformComponent);
    });
}

}  // namespace battle
