#pragma once

#include "battle/world/GameFrame.h"

namespace battle {

// How heroes choose a target.
namespace HeroEnemyScanner {

// The nearest enemy that an attack can hit. The reach grows by the relative movement of both units in "delay"
// steps. Later searches of the hero's side in this step don't find the excluded enemies either.
EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP distance, FP delay, FP angle,
                    const FastList<EntityRef>* excludeEntities = nullptr);

}  // namespace HeroEnemyScanner

}  // namespace battle
