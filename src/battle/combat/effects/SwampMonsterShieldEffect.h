#pragma once

#include "battle/combat/effects/PriorityAttribute.h"
#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;
struct DamageBlock;

// The swamp monster blocks a number of hits and heals itself meanwhile.
struct SwampMonsterShieldEffect {
    static constexpr PriorityAttribute priority = PostReceiveDamagePriorityAttribute(2);

    Entity entity;
    EntityRef targetRef;
    int32_t damageCount = 0;  // hits blocked
    int32_t frameCount = 0;
    int32_t punchCount = 0;  // hits it can block
    FP hp;
    FP hpPerTick;
    int32_t time = 0;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
    void PostPassReceiveDamage(GameFrame& frame, DamageBlock& block);
    void ShowWhatIsLeft(GameFrame& frame) const;
};

template <class Ar>
void Fields(Ar& ar, SwampMonsterShieldEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.damageCount, effect.frameCount, effect.punchCount, effect.hp,
       effect.hpPerTick, effect.time);
}

}  // namespace battle
