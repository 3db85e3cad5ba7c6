/*
 * Declares a splash attack that keeps its own distance, angle, stun limits and BossDamage on top
 * of what AI_SplashAttack holds, and a sequence whose creator passes in the delay.
 */
#pragma once

#include "battle/ai/attacks/AI_SplashAttack.h"
#include "battle/ai/bosses/BossDamage.h"

namespace battle {

// Hits and stuns everybody ahead.
class AI_KelgonSplashAttack : public AI_SplashAttack {
public:
    AI_KelgonSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef);

protected:
    void State(base::Archive& ar) override;
    void Attack() override;

private:
    FP attackDistance;
    FP angle;
    int32_t stunTimeMin;
    int32_t stunTimeMax;
    BossDamage bossDamage;
};

class AI_KelgonSplashAttackSequence : public AI_SplashAttackSequence {
public:
    AI_KelgonSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, int32_t delay);
};

}  // namespace battle
