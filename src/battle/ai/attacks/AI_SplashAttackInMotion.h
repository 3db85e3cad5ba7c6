#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Strikes everybody ahead without stopping, and runs on past its target.
class AI_SplashAttackInMotion : public BehaviourTreeNode {
public:
    AI_SplashAttackInMotion(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override { parent->SetTarget({}); }

protected:
    void State(base::Archive& ar) override;

private:
    void Run(const GameEntity& target);
    void Attack();

    AttackCount count;
    FP damage;
    FP attackDistance;
    FP angle;
    // The point to which the unit runs after the strike.
    FPVector3 lastPos;
};

// A charge at an enemy in reach. If no reload time is configured, it happens once in the unit's life.
class AI_SplashAttackOnMoveSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_SplashAttackOnMoveSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return true; }
};

}  // namespace battle
