#pragma once

#include "battle/Math.h"

namespace battle {

class GameFrame;

// Damage as a share of the squad's full health. Calculated at its first use, and the same from then on.
struct BossDamage {
    FP damagePercent;
    FP damage;
    bool initDamage = false;

    explicit BossDamage(FP percent) : damagePercent(percent / 100) {}

    FP GetDamage(const GameFrame& frame);
    // The damage divided by the number of heroes that are left.
    FP GetShare(const GameFrame& frame);
};

}  // namespace battle
