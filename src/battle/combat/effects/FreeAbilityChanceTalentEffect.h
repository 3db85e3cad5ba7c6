#pragma once

#include "battle/world/EntityRef.h"
#include "math/fixed_point/PseudoRandomDistribution.h"

namespace battle {

// A chance that a hero's spell costs no energy.
struct FreeAbilityChanceTalentEffect {
    Entity entity;
    math::PseudoRandomDistribution random;
    EntityRef targetRef;
    uint8_t id = 0;  // the side that the hero fights for
};

template <class Ar>
void Fields(Ar& ar, FreeAbilityChanceTalentEffect& effect) {
    ar(effect.entity, effect.random, effect.targetRef, effect.id);
}

}  // namespace battle
