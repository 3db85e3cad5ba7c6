/*
 * A boss's melee attack whose hits only do damage, and the sequence that supplies its target.
 */
#pragma once

#include "battle/ai/attacks/TargetedSequence.h"
#include "battle/ai/bosses/BossStrike.h"

namespace battle {

class AI_BossOgreMeleeAttack : public BossStrike {
public:
    // bossScanEnemy is the scan leaf of the same sequence, so that leaf has to be made first.
    AI_BossOgreMeleeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                           Ptr<AI_BossScanEnemy> bossScanEnemy)
        : BossStrike(gameFrame, entityRef, turnTo, bossScanEnemy) {}

protected:
    void State(base::Archive& ar) override;

private:
    void Strike(const EntityRef& target) override;
};

class AI_BossOgreMeleeAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_BossOgreMeleeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo);

    // Holds for the whole sequence, whichever child is running.
    bool CanInterrupt() override { return false; }
};

}  // namespace battle
