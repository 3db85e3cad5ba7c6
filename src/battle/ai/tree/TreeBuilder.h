#pragma once

#include "battle/ai/AI.h"
#include "battle/ai/tree/BehaviourTreeRequestSelector.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Makes the nodes of one unit's tree.
class TreeBuilder {
public:
    TreeBuilder(GameFrame& frame, const EntityRef& entityRef) : frame(frame), entityRef(entityRef) {}

    template <class Node, class... Arguments>
    std::unique_ptr<Node> Make(Arguments&&... arguments) const {
        return std::make_unique<Node>(frame, entityRef, std::forward<Arguments>(arguments)...);
    }

    // Makes a node that runs the first of its children that doesn't fail.
    AI::Tree FirstOf(BehaviourTreeNode::List nodes) const {
        return Make<BehaviourTreeRequestSelector>(std::move(nodes));
    }
    // Makes a node that runs its children one after the other, until one fails.
    std::unique_ptr<BehaviourTreeSequence> InTurn(BehaviourTreeNode::List nodes) const {
        return Make<BehaviourTreeSequence>(std::move(nodes));
    }

private:
    GameFrame& frame;
    const EntityRef& entityRef;
};

}  // namespace battle
