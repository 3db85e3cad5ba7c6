#pragma once

#include "battle/world/GameFrame.h"

namespace battle {

// How arbalesters choose a target.
class ArbalesterEnemyScanner {
public:
    // The nearest flying enemy in reach and sector, else the nearest on the ground.
    static EntityRef ScanNearestAirEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP attackDistance,
                                         FP angle);
};

}  // namespace battle
