#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// Stuns a unit with a MobActionStun.
struct StunEffect {
    Entity entity;
    EntityRef targetRef;
    int32_t duration = 0;
    int32_t savedDuration = 0;

    void StartEffect(GameFrame& frame);
    // Returns true when the action has ended, unless the unit is dead.
    bool Simulate(GameFrame& frame);
    void Refresh(GameFrame& frame);
};

template <class Ar>
void Fields(Ar& ar, StunEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.duration, effect.savedDuration);
}

}  // namespace battle
