/*
 * Declares the countdown and the damage hook of a cold unit.
 */
#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// A cold unit takes 50 percent more damage.
struct ColdEffect {
    // Comes before HeroFreezingEffect, which has priority 1 in the same order. The extra half is
    // thus worked out before that effect adds its own damage.
    static constexpr PriorityAttribute priority = ReceiveDamagePriorityAttribute(0);

    Entity entity;
    // Calls of Simulate that are left.
    int32_t currentDuration = 0;
    EntityRef targetRef;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
    void PassReceiveDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, ColdEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.currentDuration);
}

}  // namespace battle
