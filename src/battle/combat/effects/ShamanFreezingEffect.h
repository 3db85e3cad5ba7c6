#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Freezes a unit after a delay; it takes more damage from the start.
struct ShamanFreezingEffect {
    Entity entity;
    int32_t currentTime = 0;
    EntityRef sourceRef;
    EntityRef targetRef;
    int32_t targetTime = 0;
    bool started = false;
};

template <class Ar>
void Fields(Ar& ar, ShamanFreezingEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.sourceRef, effect.currentTime, effect.targetTime,
       effect.started);
}

}  // namespace battle
