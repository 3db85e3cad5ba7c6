/*
 * Declares a timed blow around the unit, and the sequence that an ogre boss uses to find a target,
 * turn, strike and reload.
 */
#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Hits every enemy near the unit.
class AI_SplashAttackByDistance : public BehaviourTreeNode {
public:
    AI_SplashAttackByDistance(GameFrame& gameFrame, const EntityRef& entityRef, FP damage);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Attack();

    AttackCount count;
    // Sent in full for each enemy in reach, not divided among them.
    FP damage;
    FP distance;
};

class AI_BossOgreSplashAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_BossOgreSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, FP damage);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
