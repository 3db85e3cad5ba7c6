#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// Takes a share off every hit on its hero.
struct ArmorTalentEffect {
    static constexpr PriorityAttribute priority = PostReceiveDamagePriorityAttribute(0);

    Entity entity;
    FP armorPercent;

    void PostPassReceiveDamage(GameFrame& frame, DamageBlock& block);
};

template <class Ar>
void Fields(Ar& ar, ArmorTalentEffect& effect) {
    ar(effect.entity, effect.armorPercent);
}

}  // namespace battle
