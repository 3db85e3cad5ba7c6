#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Freezes a unit in place and adds damage to every hit on it.
struct HeroFreezingEffect {
    Entity entity;
    int32_t currentDuration = 0;
    bool spell = false;  // the added damage grows with every hit
    EntityRef targetRef;
    FP damage;
    FP damageMultiplier;
};

template <class Ar>
void Fields(Ar& ar, HeroFreezingEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.currentDuration, effect.damage, effect.damageMultiplier,
       effect.spell);
}

}  // namespace battle
