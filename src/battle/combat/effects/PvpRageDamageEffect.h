#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// Lets a unit's damage grow every second of a long duel.
struct PvpRageDamageEffect {
    static constexpr PriorityAttribute priority = ProcessDamagePriorityAttribute(1);

    Entity entity;
    FP percent;  // how much the damage grows every second
    FP currentPercent;
    int32_t timer = 0;  // steps since the last growth

    bool Simulate(GameFrame& frame);
    void PassSendDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, PvpRageDamageEffect& effect) {
    ar(effect.entity, effect.percent, effect.currentPercent, effect.timer);
}

}  // namespace battle
