#pragma once

#include "battle/ai/attacks/AI_SplashAttack.h"
#include "battle/ai/attacks/TargetedSequence.h"
#include "battle/ai/bosses/ILavaGolemStats.h"

namespace battle {

// Stands still, hits every enemy with a splash, and unlocks AI_LavaGolemAttack.
class AI_LavaGolemSplashAttack : public AI_SplashAttack {
public:
    AI_LavaGolemSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef, ILavaGolemStats& stats);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;
    void Attack() override;

private:
    ILavaGolemStats& stats;
};

// Backs away from the squad before the splash.
class AI_LavaGolemSplashAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_LavaGolemSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                     ILavaGolemStats& stats);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
