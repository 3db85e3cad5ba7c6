#pragma once

#include <cstdint>

namespace battle {

// Counts the steps of an attack: the hit comes after "delay" steps, the end after "rate". Some attacks start
// to count at 1. Those that test IsOver() instead of IsDone() may end before the hit.
struct AttackCount {
    int32_t delay = 0;
    int32_t rate = 0;
    int32_t frameCount = 0;
    bool attackComplete = false;

    void Start(int32_t first = 0) {
        frameCount = first;
        attackComplete = false;
    }
    // Counts a step and returns whether the hit comes in it.
    bool Strikes() {
        frameCount++;
        if (attackComplete || frameCount < delay) return false;
        attackComplete = true;
        return true;
    }
    bool IsOver() const { return frameCount >= rate; }
    // Whether the attack is over and the hit has come.
    bool IsDone() const { return attackComplete && IsOver(); }
};

// Whether something that happens every "period" steps is due. With a period of 0 it is due at step 0 only.
constexpr bool IsDue(int32_t step, int32_t period) { return period == 0 ? step == 0 : step % period == 0; }

}  // namespace battle
