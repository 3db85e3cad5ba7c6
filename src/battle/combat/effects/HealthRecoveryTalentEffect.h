#pragma once

#include "battle/world/EntityRef.h"
#include "math/fixed_point/PseudoRandomDistribution.h"

namespace battle {

// A chance that a hit which would kill a hero heals it instead.
struct HealthRecoveryTalentEffect {
    Entity entity;
    math::PseudoRandomDistribution random;
    FP health;  // as the hits of the current step leave it
    EntityRef targetRef;
};

template <class Ar>
void Fields(Ar& ar, HealthRecoveryTalentEffect& effect) {
    ar(effect.entity, effect.random, effect.targetRef, effect.health);
}

}  // namespace battle
