#pragma once

#include "battle/world/GameFrame.h"

namespace battle {

// How arbalesters choose a target.
namespace ArbalesterEnemyScanner {

// The nearest flying enemy in reach and sector, else the nearest on the ground.
EntityRef ScanNearestAirEnemy(GameFrame& frame, const EntityRef& entityRef, FP attackDistance, FP angle);

}  // namespace ArbalesterEnemyScanner

}  // namespace battle
