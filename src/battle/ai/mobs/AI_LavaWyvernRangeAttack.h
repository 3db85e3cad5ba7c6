/*
 * Declares a ranged attack that differs from its base class in timing and animation impulse,
 * together with the targeted sequence that runs it.
 */
#pragma once

#include "battle/ai/attacks/AI_RangeAttack.h"

namespace battle {

class AI_LavaWyvernRangeAttack : public AI_RangeAttack {
public:
    AI_LavaWyvernRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                             bool turn);

protected:
    void Animation() override;
};

class AI_LavaWyvernRangeAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_LavaWyvernRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                                     bool turn);
};

}  // namespace battle
