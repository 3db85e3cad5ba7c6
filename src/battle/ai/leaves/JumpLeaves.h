#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Chooses the point to jump to, alternately left and right of a direction, and inside the lane if possible.
class AI_ChooseJumpPoint : public BehaviourTreeNode {
public:
    AI_ChooseJumpPoint(GameFrame& gameFrame, const EntityRef& entityRef, const FPVector2& direction);

    void Visit() override;
    FPVector3 GetDirection() const { return currentDirection.AsFPVector3(); }
    const FPVector2& GetJumpPoint() const { return point; }

protected:
    void State(base::Archive& ar) override;

private:
    void CalcJumpDirection();
    void CalcJumpPoint();

    FP jumpAngle;
    FP speed;
    FP halfJumpDistance;
    FPVector2 direction;
    FPVector2 point;
    FPVector2 currentDirection;
    int32_t currentSign = -1;
};

// Jumps to the chosen point.
class AI_Jump : public BehaviourTreeNode {
public:
    AI_Jump(GameFrame& gameFrame, const EntityRef& entityRef, Ptr<AI_ChooseJumpPoint> chooseJumpPoint)
        : BehaviourTreeNode(gameFrame, entityRef), chooseJumpPoint(chooseJumpPoint) {}

    void Visit() override;

private:
    Ptr<AI_ChooseJumpPoint> chooseJumpPoint;
};

// Jumps toward the heroes when one is in sight.
class AI_JumpSequence : public BehaviourTreeSequence {
public:
    AI_JumpSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return true; }
    bool CanInterrupt() override { return false; }
};

// A training dummy's jumps.
class AI_DummyTree : public BehaviourTreeSequence {
public:
    AI_DummyTree(GameFrame& gameFrame, const EntityRef& entityRef);
};

// Backs away from the heroes for a while.
class AI_Retreat : public BehaviourTreeNode {
public:
    AI_Retreat(GameFrame& gameFrame, const EntityRef& entityRef, int32_t time);

    void Visit() override;
    bool CanInterrupt() override { return true; }

protected:
    void State(base::Archive& ar) override;

private:
    FP moveSpeed;
    int32_t time;
    int32_t currentTime = 0;
};

}  // namespace battle
