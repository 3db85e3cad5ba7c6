#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Burns a unit at regular steps.
struct BurningDamageEffect {
    Entity entity;
    int32_t currentDuration = 0;
    int32_t delayStep = 0;
    FP damage;  // of each burn
    EntityRef targetRef;
};

template <class Ar>
void Fields(Ar& ar, BurningDamageEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.currentDuration, effect.delayStep, effect.damage);
}

}  // namespace battle
