#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// How hard a gold hero hits the other one.
struct GoldHeroAttackEffect {
    Entity entity;
    FP damageMultiplayer;
};

template <class Ar>
void Fields(Ar& ar, GoldHeroAttackEffect& effect) {
    ar(effect.entity, effect.damageMultiplayer);
}

}  // namespace battle
