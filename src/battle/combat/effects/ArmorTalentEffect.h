#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// Takes a share off every hit on its hero.
struct ArmorTalentEffect {
    Entity entity;
    FP armorPercent;
};

template <class Ar>
void Fields(Ar& ar, ArmorTalentEffect& effect) {
    ar(effect.entity, effect.armorPercent);
}

}  // namespace battle
