#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// Freezes a unit after a delay; it takes more damage from the start.
struct ShamanFreezingEffect {
    static constexpr PriorityAttribute priority = ReceiveDamagePriorityAttribute(2);
    // Steps until the unit freezes.
    static constexpr int32_t Delay = 8;

    Entity entity;
    int32_t currentTime = 0;
    EntityRef sourceRef;
    EntityRef targetRef;
    int32_t targetTime = 0;
    bool started = false;

    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void Refresh(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
    void PassReceiveDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, ShamanFreezingEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.sourceRef, effect.currentTime, effect.targetTime,
       effect.started);
}

}  // namespace battle
