#pragma once

#include <cstdint>

namespace battle {

// Counts the steps of an attack: the blow falls after the delay, and the attack ends after its rate. From
// where it counts, and whether it may end before the blow, is each attack's own.
struct AttackCount {
    int32_t delay = 0;
    int32_t rate = 0;
    int32_t frameCount = 0;
    bool attackComplete = false;

    void Start(int32_t first = 0) {
        frameCount = first;
        attackComplete = false;
    }
    // Counts a step. Whether it is that of the blow.
    bool Strikes() {
        frameCount++;
        if (attackComplete || frameCount < delay) return false;
        attackComplete = true;
        return true;
    }
    bool IsOver() const { return frameCount >= rate; }
    // Over, and the blow has fallen.
    bool IsDone() const { return attackComplete && IsOver(); }
};

// Whether it is time for what happens every so many steps. With a period of 0 it happens at step 0 alone.
constexpr bool IsDue(int32_t step, int32_t period) { return period == 0 ? step == 0 : step % period == 0; }

}  // namespace battle
