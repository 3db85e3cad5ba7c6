#pragma once

#include "battle/ai/attacks/AI_RangeAttack.h"

namespace battle {

// Lobs a web that comes down a little ahead of where its target stood, and hurts everybody there.
class AI_SwampSpiderRangeAttack : public BehaviourTreeNode {
public:
    AI_SwampSpiderRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool once);

    void Visit() override;
    bool CanInterrupt() override { return false; }

protected:
    void State(base::Archive& ar) override;

private:
    void Start(const GameEntity& target);
    void Run();
    void ShowShot();
    void Land();

    AttackCount count;
    FP damage;
    FP damageRadius;
    bool once;
    FPVector2 targetPosition;
    bool actionDone = false;
};

class AI_SwampSpiderRangeAttackSequence : public AI_RetreatedRangeAttack {
public:
    AI_SwampSpiderRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
