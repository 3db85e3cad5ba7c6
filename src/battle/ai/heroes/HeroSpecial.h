#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"
#include "battle/world/GameEntity.h"

namespace battle {

// The base of the heroes' specials, which start when the hero's spell is cast and can't be interrupted.
class HeroSpecialLeaf : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;

protected:
    // Lets the hero walk while its squad marches, and stand otherwise.
    void KeepPaceWithSquad();
};

// A special that runs several leaves, one after the other.
template <class... Leaf>
class HeroSpecialSequence : public BehaviourTreeSequence {
public:
    HeroSpecialSequence(GameFrame& gameFrame, const EntityRef& entityRef)
        : BehaviourTreeSequence(gameFrame, entityRef) {
        SetChildren({IfWanted(), Make<Leaf>()...});
    }
    bool RequestInterrupt() override { return entity()->SpellCasted; }
    bool CanInterrupt() override { return false; }
    // Ends the cast, so that the hero can cast again.
    void Stop() override {
        BehaviourTreeSequence::Stop();
        entity()->SpellCasted = false;
    }
};

}  // namespace battle
