#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// A cold unit takes half as much damage again.
struct ColdEffect {
    Entity entity;
    int32_t currentDuration = 0;
    EntityRef targetRef;
};

template <class Ar>
void Fields(Ar& ar, ColdEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.currentDuration);
}

}  // namespace battle
