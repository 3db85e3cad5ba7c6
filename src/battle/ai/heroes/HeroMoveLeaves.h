#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// A hero marches when its squad does.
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

// A hero stops when its squad does.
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

    // The place where a unit of a squad belongs now. The last hero of a side in a duel leaves its row if it
    // can't hit anybody there, and goes to the nearest enemy.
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
    // Whether the hero is half a unit or more away from its place, or alone with its back to the enemies.
    bool IsNeedToRun();
};

// AI_MoveToSquadPlaceSequence for a unit that turns before it walks.
class AI_MoveSuccubToSquadPlaceSequence : public AI_MoveToSquadPlaceSequence {
public:
    AI_MoveSuccubToSquadPlaceSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
