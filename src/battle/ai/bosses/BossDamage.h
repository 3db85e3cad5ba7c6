#pragma once

#include "battle/Math.h"

namespace battle {

class GameFrame;

// A damage that is a share of the squad's full health. It is worked out at its first use and stays the same.
struct BossDamage {
    FP damagePercent;
    FP damage;
    bool initDamage = false;

    explicit BossDamage(FP percent) : damagePercent(percent / 100) {}

    FP GetDamage(const GameFrame& frame);
    // What falls to each of the heroes that are left.
    FP GetShare(const GameFrame& frame);
};

}  // namespace battle
