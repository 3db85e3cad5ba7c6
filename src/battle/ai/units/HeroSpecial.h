#pragma once

#include "battle/ai/BehaviourTreeSequence.h"

namespace battle {

// What all special attacks of heroes share: they run when the hero's spell was cast, and to their end.

class HeroSpecialLeaf : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;

protected:
    // The hero walks on with a marching squad, and stands with a standing one.
    void KeepPaceWithSquad();
};

class HeroSpecialSequence : public BehaviourTreeSequence {
public:
    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }
    // The cast is over.
    void Stop() override;

protected:
    using BehaviourTreeSequence::BehaviourTreeSequence;
};

}  // namespace battle
