#pragma once

#include <cstdint>

namespace battle_ui {

// Counts the taps of a battle by their results.
struct DataClick {
    int32_t counterMiss = 0;
    int32_t counterSuccess = 0;
    int32_t counterCooldown = 0;
    int32_t counterNoMana = 0;
    int32_t counterStunned = 0;

    void Reset() { *this = {}; }
};

}  // namespace battle_ui
