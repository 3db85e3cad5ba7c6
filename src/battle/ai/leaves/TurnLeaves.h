#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

class AI_ChooseJumpPoint;

// Turns a unit, and ends when the unit faces the right way.
class TurnLeaf : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;

protected:
    // Stops the unit and starts to turn it.
    void StandAndTurn(const FPVector3& direction);
    void WaitForTurn();
};

// Turns to a fixed direction, or to the direction of the next jump.
class AI_TurnToDirection : public TurnLeaf {
public:
    AI_TurnToDirection(GameFrame& gameFrame, const EntityRef& entityRef, const FPVector3& direction)
        : TurnLeaf(gameFrame, entityRef), direction(direction) {}
    AI_TurnToDirection(GameFrame& gameFrame, const EntityRef& entityRef,
                       Ptr<AI_ChooseJumpPoint> chooseJumpPoint)
        : TurnLeaf(gameFrame, entityRef), chooseJumpPoint(chooseJumpPoint) {}

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    FPVector3 direction;
    Ptr<AI_ChooseJumpPoint> chooseJumpPoint;
};

// Turns to a fixed direction while the unit walks on.
class AI_TurnToDirectionOnMove : public TurnLeaf {
public:
    AI_TurnToDirectionOnMove(GameFrame& gameFrame, const EntityRef& entityRef, const FPVector3& direction)
        : TurnLeaf(gameFrame, entityRef), direction(direction) {}

    void Visit() override;

private:
    FPVector3 direction;
};

// Turns to the sequence's target.
class AI_TurnToTarget : public TurnLeaf {
public:
    using TurnLeaf::TurnLeaf;
    void Visit() override;
};

// Turns in a given time, with an animation of the turn.
class TimedTurnLeaf : public TurnLeaf {
public:
    TimedTurnLeaf(GameFrame& gameFrame, const EntityRef& entityRef, int32_t time);

    void Stop() override;

protected:
    // Turns the unit to "direction", at the speed at which a turn from measuredFrom would take "time" steps.
    void TurnInTime(const FPVector3& direction, const FPVector3& measuredFrom);

private:
    int32_t time;
    FP lastSpeed;
};

class AI_TurnToDirectionByTime : public TimedTurnLeaf {
public:
    AI_TurnToDirectionByTime(GameFrame& gameFrame, const EntityRef& entityRef, const FPVector3& direction,
                             int32_t time)
        : TimedTurnLeaf(gameFrame, entityRef, time), direction(direction) {}

    void Visit() override;

private:
    FPVector3 direction;
};

class AI_TurnToTargetByTime : public TimedTurnLeaf {
public:
    using TimedTurnLeaf::TimedTurnLeaf;
    void Visit() override;
};

}  // namespace battle
