#pragma once

#include "battle/world/GameFrame.h"

namespace battle {

// How heroes choose a target.
namespace HeroEnemyScanner {

// The nearest enemy that an attack can hit. The delay widens the reach by how far both units move until it
// lands. Excluded enemies are also hidden from all later searches of the hero's side in this step.
EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP distance, FP delay, FP angle,
                    const FastList<EntityRef>* excludeEntities = nullptr);

}  // namespace HeroEnemyScanner

}  // namespace battle
