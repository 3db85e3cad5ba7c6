#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Finds the nearest enemy in any direction.
class AI_ScanEnemyWithoutAngle : public ScanLeaf {
public:
    AI_ScanEnemyWithoutAngle(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance)
        : ScanLeaf(gameFrame, entityRef), scanDistance(scanDistance) {}

protected:
    EntityRef Scan() override;
    bool KeepsTarget() const override;

private:
    FP scanDistance;
};

// Turns to an enemy in reach and strikes it. Only a boss strikes more than once in its life.
class AI_AttackSequenceWithTurn : public TargetedSequence<AI_ScanEnemyWithoutAngle> {
public:
    AI_AttackSequenceWithTurn(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

// Robs the gold runner if it is in reach, without moving toward it, once in the unit's life.
class AI_AttackGoldRunnerOnPlaceSequence : public BehaviourTreeSequence {
public:
    AI_AttackGoldRunnerOnPlaceSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;

private:
    FP scanDistance;
};

}  // namespace battle
