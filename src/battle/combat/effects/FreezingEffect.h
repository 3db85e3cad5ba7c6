#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Freezes a mob in place.
struct FreezingEffect {
    Entity entity;
    int32_t duration = 0;
    int32_t currentTime = 0;
    EntityRef targetRef;
};

template <class Ar>
void Fields(Ar& ar, FreezingEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.duration, effect.currentTime);
}

}  // namespace battle
