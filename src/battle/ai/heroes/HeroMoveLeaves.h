#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Starts the hero's march when its squad marches.
class AI_MoveHero : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

class AI_MoveHeroSequence : public BehaviourTreeSequence {
public:
    AI_MoveHeroSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool NeedToMove();
    bool RequestInterrupt() override { return NeedToMove(); }
};

// Stops the hero when its squad has stopped.
class AI_StopHero : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

class AI_StopHeroSequence : public BehaviourTreeSequence {
public:
    AI_StopHeroSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool NeedToStop();
    bool RequestInterrupt() override { return NeedToStop(); }
};

// Holds a unit still for good.
class AI_StopHeroLoop : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

// Runs back to the hero's place in its squad.
class AI_MoveToSquadPlace : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;

    void Visit() override;
    void Stop() override;

    // The place of a unit in its squad. In a duel, the last hero of a side may stay where it can hit
    // somebody, and otherwise belongs in front of the nearest enemy.
    static FPVector2 GetSquadPlace(GameFrame& frame, const EntityRef& entityRef);

protected:
    void State(base::Archive& ar) override;

private:
    void Arrive(const FPVector2& place);

    FP lastDistance = FP::MaxValue;
};

class AI_MoveToSquadPlaceSequence : public BehaviourTreeSequence {
public:
    AI_MoveToSquadPlaceSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;

protected:
    // Whether the hero is at least 0.5 away from its place, or the last one and facing away from enemies.
    bool IsNeedToRun();
};

// AI_MoveToSquadPlaceSequence for a unit that turns before it walks.
class AI_MoveSuccubToSquadPlaceSequence : public AI_MoveToSquadPlaceSequence {
public:
    AI_MoveSuccubToSquadPlaceSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
