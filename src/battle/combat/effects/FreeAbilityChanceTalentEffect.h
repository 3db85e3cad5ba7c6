#pragma once

#include <string_view>

#include "battle/world/EntityRef.h"
#include "math/PseudoRandomDistribution.h"

namespace battle {

class GameFrame;

// A chance that a hero's spell costs no energy.
struct FreeAbilityChanceTalentEffect {
    static constexpr std::string_view EffectName = "FreeAbilityChanceTalentEffect";

    Entity entity;
    math::PseudoRandomDistribution random;
    EntityRef targetRef;
    uint8_t id = 0;  // the side that the hero fights for

    // Rolls whether this cast costs no energy. The random value lies in 0 to 1.
    bool IsFreeCast(GameFrame& frame, FP randomValue);
};

template <class Ar>
void Fields(Ar& ar, FreeAbilityChanceTalentEffect& effect) {
    ar(effect.entity, effect.random, effect.targetRef, effect.id);
}

}  // namespace battle
