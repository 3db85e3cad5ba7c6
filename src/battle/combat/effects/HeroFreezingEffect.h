#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// Freezes a unit in place and adds damage to every hit on it.
struct HeroFreezingEffect {
    static constexpr PriorityAttribute priority = ReceiveDamagePriorityAttribute(1);
    static constexpr int32_t duration = 64;

    Entity entity;
    int32_t currentDuration = 0;
    bool spell = false;  // if a spell caused the effect, the added damage grows with every hit
    EntityRef targetRef;
    FP damage;
    FP damageMultiplier;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void Refresh(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
    void PassReceiveDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, HeroFreezingEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.currentDuration, effect.damage, effect.damageMultiplier,
       effect.spell);
}

}  // namespace battle
