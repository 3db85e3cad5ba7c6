/*
 * Declares the critical hit talent, which acts on the block while its hero is the one that deals
 * damage.
 */
#pragma once

#include <string_view>

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"
#include "math/PseudoRandomDistribution.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// A chance that a hero's hit is critical.
struct CriticalDamageTalentEffect {
    // Runs last among the effects of the unit that hits, so it multiplies an amount that the
    // others have already changed.
    static constexpr PriorityAttribute priority = ProcessDamagePriorityAttribute(lastPriority);
    static constexpr std::string_view EffectName = "CriticalDamageTalentEffect";

    Entity entity;
    math::PseudoRandomDistribution random;
    EntityRef targetRef;
    // Added to a base factor of 2, so 0 still doubles the hit.
    FP criticalPower;

    void PassSendDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, CriticalDamageTalentEffect& effect) {
    ar(effect.entity, effect.random, effect.targetRef, effect.criticalPower);
}

}  // namespace battle
