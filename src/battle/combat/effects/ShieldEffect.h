/*
 * Holds the whole state of a timed shield in plain fields, so that an archive can carry it and
 * RestoreEffect can bring the visual back afterwards.
 */
#pragma once

#include "battle/combat/EffectId.h"
#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// Takes a share off every hit for a while.
struct ShieldEffect {
    static constexpr PriorityAttribute priority = PostReceiveDamagePriorityAttribute(1);

    Entity entity;
    EntityRef targetRef;
    int32_t countFrames = 0;
    // The full length, which Refresh copies back into countFrames.
    int32_t savedCountFrames = 0;
    FP percent;  // 0.25 for a quarter
    EffectId effectId = EffectId::None;

    float TimeInSeconds() const;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void Refresh(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
    void PostPassReceiveDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, ShieldEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.countFrames, effect.savedCountFrames, effect.percent,
       effect.effectId);
    // An archive can hold a number that is no EffectId, so the value has to lie in the range from
    // None to BubbleEffect_Hit, both included.
    ar.Require(effect.effectId >= EffectId::None && effect.effectId <= EffectId::BubbleEffect_Hit,
               "A shield has an unknown look");
}

}  // namespace battle
