#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Backs away from the squad while facing it. The unit runs while the squad is near.
class AI_MoveBackwards : public BehaviourTreeNode {
public:
    // Unless "continuous" is set, the node ends when the squad is far enough away.
    AI_MoveBackwards(GameFrame& gameFrame, const EntityRef& entityRef, bool continuous);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Move();

    // Squared, but Move() also uses it as a plain distance. Fixing this would change how battles go.
    FP walkDistance;
    bool continuous;
    FPVector3 goal;
};

class AI_MoveBackwardsSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_MoveBackwardsSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return scan->HasEnemy(); }
};

}  // namespace battle
