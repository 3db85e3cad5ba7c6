#pragma once

#include <string_view>

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"
#include "math/PseudoRandomDistribution.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// A chance that a hit which would kill a hero heals it instead.
struct HealthRecoveryTalentEffect {
    static constexpr PriorityAttribute priority = PostReceiveDamagePriorityAttribute(lastPriority);
    static constexpr std::string_view EffectName = "HealthRecoveryTalentEffect";

    Entity entity;
    math::PseudoRandomDistribution random;
    FP health;  // the hero's health after the hits of this step so far
    EntityRef targetRef;

    bool Simulate(GameFrame& frame);
    void PostPassReceiveDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, HealthRecoveryTalentEffect& effect) {
    ar(effect.entity, effect.random, effect.targetRef, effect.health);
}

}  // namespace battle
