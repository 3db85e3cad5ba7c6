#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"
#include "battle/world/GameEntity.h"

namespace battle {

// What all special attacks of heroes share: they run when the hero's spell was cast, and to their end.
class HeroSpecialLeaf : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;

protected:
    // The hero walks on with a marching squad, and stands with a standing one.
    void KeepPaceWithSquad();
};

// A special that consists of these leaves, one after the other.
template <class... Leaf>
class HeroSpecialSequence : public BehaviourTreeSequence {
public:
    HeroSpecialSequence(GameFrame& gameFrame, const EntityRef& entityRef)
        : BehaviourTreeSequence(gameFrame, entityRef) {
        SetChildren({IfWanted(), Make<Leaf>()...});
    }
    bool RequestInterrupt() override { return entity()->SpellCasted; }
    bool CanInterrupt() override { return false; }
    // The cast is over.
    void Stop() override {
        BehaviourTreeSequence::Stop();
        entity()->SpellCasted = false;
    }
};

}  // namespace battle
