/*
 * Declares a boss's melee attack, which inherits its course and overrides just the way damage is
 * dealt, and a sequence that wraps it with targeting and can't be interrupted once it runs.
 */
#pragma once

#include "battle/ai/bosses/AI_BossGolemMeleeAttack.h"

namespace battle {

// AI_BossGolemMeleeAttack without the knock-back.
class AI_YetiMeleeAttack : public AI_BossGolemMeleeAttack {
public:
    AI_YetiMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                       Ptr<AI_BossScanEnemy> bossScanEnemy);

private:
    void ApplyDamage(const EntityRef& target) override;
};

class AI_YetiMeleeAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_YetiMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
