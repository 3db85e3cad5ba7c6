#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Raises what a unit deals for a while.
struct IncreaseDamageEffect {
    Entity entity;
    EntityRef targetRef;
    FP damageMultiplayer;  // 0.5 for half as much again
    int32_t countFrames = 0;
    int32_t savedCountFrames = 0;
};

template <class Ar>
void Fields(Ar& ar, IncreaseDamageEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.damageMultiplayer, effect.countFrames,
       effect.savedCountFrames);
}

}  // namespace battle
