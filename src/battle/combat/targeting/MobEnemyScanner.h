#pragma once

#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

// How mobs and bosses choose a target.
namespace MobEnemyScanner {

// The enemy in reach that is closest to the unit's line of sight. inverseAttackDirection searches backwards.
EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP distance, FP angle,
                    bool inverseAttackDirection);
// The nearest enemy.
EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP searchRadius,
                    EnemyCondition condition = AnyEnemy);
// The nearest enemy in the sector.
EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP distance, FP angle,
                    EnemyCondition condition);

}  // namespace MobEnemyScanner

}  // namespace battle
