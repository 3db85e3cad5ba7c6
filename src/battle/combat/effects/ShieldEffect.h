#pragma once

#include "battle/combat/EffectId.h"
#include "battle/world/EntityRef.h"

namespace battle {

// Takes a share off every hit for a while.
struct ShieldEffect {
    Entity entity;
    EntityRef targetRef;
    int32_t countFrames = 0;
    int32_t savedCountFrames = 0;
    FP percent;  // 0.25 for a quarter
    EffectId effectId = EffectId::None;
};

template <class Ar>
void Fields(Ar& ar, ShieldEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.countFrames, effect.savedCountFrames, effect.percent,
       effect.effectId);
}

}  // namespace battle
