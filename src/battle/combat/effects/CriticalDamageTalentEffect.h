#pragma once

#include "battle/world/EntityRef.h"
#include "math/fixed_point/PseudoRandomDistribution.h"

namespace battle {

// A chance that a hero's hit is critical.
struct CriticalDamageTalentEffect {
    Entity entity;
    math::PseudoRandomDistribution random;
    EntityRef targetRef;
    FP criticalPower;
};

template <class Ar>
void Fields(Ar& ar, CriticalDamageTalentEffect& effect) {
    ar(effect.entity, effect.random, effect.targetRef, effect.criticalPower);
}

}  // namespace battle
