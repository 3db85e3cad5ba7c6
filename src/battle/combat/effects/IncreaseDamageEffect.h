/*
 * Declares a timed damage boost that can be refreshed to its first length.
 */
#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// Raises the damage that a unit deals for a while.
struct IncreaseDamageEffect {
    // Acts after GoldHeroAttackEffect, which has priority 0, and before the critical hit talent,
    // which comes last.
    static constexpr PriorityAttribute priority = ProcessDamagePriorityAttribute(2);

    Entity entity;
    EntityRef targetRef;
    FP damageMultiplayer;  // 0.5 adds half of the damage
    int32_t countFrames = 0;
    // The length given at creation. Refresh needs it, because countFrames has gone down by then.
    int32_t savedCountFrames = 0;

    // The time left, not the full length.
    float TimeInSeconds() const;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void Refresh(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
    void PassSendDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, IncreaseDamageEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.damageMultiplayer, effect.countFrames,
       effect.savedCountFrames);
}

}  // namespace battle
