#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Lets a unit's damage grow every second of a long duel.
struct PvpRageDamageEffect {
    Entity entity;
    FP percent;  // growth a second
    FP currentPercent;
    int32_t timer = 0;  // steps since the last growth
};

template <class Ar>
void Fields(Ar& ar, PvpRageDamageEffect& effect) {
    ar(effect.entity, effect.percent, effect.currentPercent, effect.timer);
}

}  // namespace battle
