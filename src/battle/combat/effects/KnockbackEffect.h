#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// Pushes a unit back once.
struct KnockbackEffect {
    Entity entity;
    int32_t duration = 0;
    FP distance;
    FPVector3 direction;
    EntityRef targetRef;

    void StartEffect(GameFrame& frame);
    // Ends immediately, because the push goes on as an action of the unit.
    bool Simulate(GameFrame&) { return true; }
};

template <class Ar>
void Fields(Ar& ar, KnockbackEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.distance, effect.duration, effect.direction);
}

}  // namespace battle
