#pragma once

#include "battle/ai/attacks/AI_AttackSequence.h"

namespace battle {

// Knocks back everybody ahead, and robs the gold runner if it is among them.
class AI_CorpseAttack : public AI_StandingAttack {
public:
    AI_CorpseAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo);

protected:
    void Attack() override;

private:
    void Rob();

    FP attackDistance;
    FP angle;
    int32_t goldDamage;
};

class AI_CorpseAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_CorpseAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                            bool canBeInterrupted);

    bool CanInterrupt() override { return canBeInterrupted; }

private:
    bool canBeInterrupted;
};

}  // namespace battle
