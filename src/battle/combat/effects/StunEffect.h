#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Stuns a unit for a while.
struct StunEffect {
    Entity entity;
    EntityRef targetRef;
    int32_t duration = 0;
    int32_t savedDuration = 0;
};

template <class Ar>
void Fields(Ar& ar, StunEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.duration, effect.savedDuration);
}

}  // namespace battle
