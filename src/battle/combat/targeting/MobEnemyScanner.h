#pragma once

#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

// How mobs and bosses choose a target.
class MobEnemyScanner {
public:
    // The enemy closest to where the unit looks, or to its back, however far it is within the distance.
    static EntityRef ScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP distance, FP angle,
                               bool inverseAttackDirection);
    // The nearest enemy.
    static EntityRef ScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP searchRadius,
                               EnemyCondition condition = AnyEnemy);
    // The nearest enemy in the sector.
    static EntityRef ScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP distance, FP angle,
                               EnemyCondition condition);
};

}  // namespace battle
