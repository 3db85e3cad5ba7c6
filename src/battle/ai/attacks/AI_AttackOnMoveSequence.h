#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Strikes without stopping, and runs on through the target.
class AI_AttackInMotion : public BehaviourTreeNode {
public:
    AI_AttackInMotion(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override { parent->SetTarget({}); }

protected:
    void State(base::Archive& ar) override;

private:
    void Start(const GameEntity& target);
    void Run(const GameEntity& target);

    AttackCount count;
    FP damage;
    // The point to which the unit runs after the strike.
    FPVector2 lastPos;
};

// Lets a mob strike while it runs: once in its life, unless a reload time is configured.
class AI_AttackOnMoveSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_AttackOnMoveSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return true; }
};

}  // namespace battle
