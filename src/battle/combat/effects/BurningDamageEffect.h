/*
 * Holds the state of one burn, which CreateBurningDamageEffect fills in and Simulate counts down.
 */
#pragma once

#include <string_view>

#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// Burns a unit at regular intervals.
struct BurningDamageEffect {
    static constexpr std::string_view fxEffectName = "FX_LB_hit_flame_loop";

    Entity entity;
    // Calls of Simulate that are left. It also sets the rhythm of the burns, so changing it midway
    // shifts them.
    int32_t currentDuration = 0;
    // Calls of Simulate from one burn to the next.
    int32_t delayStep = 0;
    FP damage;  // of each burn
    EntityRef targetRef;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
};

template <class Ar>
void Fields(Ar& ar, BurningDamageEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.currentDuration, effect.delayStep, effect.damage);
}

}  // namespace battle
