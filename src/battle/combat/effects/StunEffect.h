#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// Stuns a unit for a while.
struct StunEffect {
    Entity entity;
    EntityRef targetRef;
    int32_t duration = 0;
    int32_t savedDuration = 0;

    void StartEffect(GameFrame& frame);
    // Returns whether the effect is over: its action has ended and the unit is alive.
    bool Simulate(GameFrame& frame);
    void Refresh(GameFrame& frame);
};

template <class Ar>
void Fields(Ar& ar, StunEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.duration, effect.savedDuration);
}

}  // namespace battle
