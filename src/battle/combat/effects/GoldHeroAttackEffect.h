#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// Multiplies the damage that a gold hero deals to the other gold hero.
struct GoldHeroAttackEffect {
    static constexpr PriorityAttribute priority = ProcessDamagePriorityAttribute(0);

    Entity entity;
    FP damageMultiplayer;

    void PassSendDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, GoldHeroAttackEffect& effect) {
    ar(effect.entity, effect.damageMultiplayer);
}

}  // namespace battle
