#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Slows a unit as long as somebody keeps it up.
struct SlowSpeedEffect {
    Entity entity;
    EntityRef targetRef;
    FixedArray8<EntityRef> casters;
};

template <class Ar>
void Fields(Ar& ar, SlowSpeedEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.casters);
}

}  // namespace battle
