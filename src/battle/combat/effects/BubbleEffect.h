#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// A gold hero's bubble: no hit hurts it for a while.
struct BubbleEffect {
    static constexpr PriorityAttribute priority = PostReceiveDamagePriorityAttribute(invulnerabilityPriority);

    Entity entity;
    int32_t countFrames = 0;
    int32_t countToNextState = 0;
    int32_t step = 0;
    EntityRef targetRef;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
    void PostPassReceiveDamage(GameFrame& frame, DamageBlock& block);

    // The number of heroes on the bearer's side; 0 once the bearer is dead.
    int32_t CountAliveHeroes(GameFrame& frame) const;
};

template <class Ar>
void Fields(Ar& ar, BubbleEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.countFrames, effect.countToNextState, effect.step);
}

}  // namespace battle
