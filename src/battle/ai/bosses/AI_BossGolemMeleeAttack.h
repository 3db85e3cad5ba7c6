#pragma once

#include "battle/ai/attacks/TargetedSequence.h"
#include "battle/ai/bosses/BossStrike.h"

namespace battle {

// A boss's melee attack. Every other hit knocks the target back, unless there is only one enemy.
class AI_BossGolemMeleeAttack : public BossStrike {
public:
    AI_BossGolemMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                            Ptr<AI_BossScanEnemy> bossScanEnemy)
        : BossStrike(gameFrame, entityRef, turnTo, bossScanEnemy) {}

protected:
    void State(base::Archive& ar) override;
    virtual void ApplyDamage(const EntityRef& target);

    // The number of hits in the unit's life.
    int32_t attackCount = 0;

private:
    void Strike(const EntityRef& target) final;
};

class AI_GolemBossMeleeAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_GolemBossMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
