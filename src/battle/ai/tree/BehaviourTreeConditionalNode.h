#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Succeeds when a method of another node in the same tree returns true:
//   BehaviourTreeConditionalNode::Of<&AI_MoveHeroSequence::NeedToMove>(*this)
class BehaviourTreeConditionalNode : public BehaviourTreeNode {
public:
    template <auto Method, class Node>
    static std::unique_ptr<BehaviourTreeConditionalNode> Of(Node& node) {
        return std::unique_ptr<BehaviourTreeConditionalNode>(new BehaviourTreeConditionalNode(
            node, [](BehaviourTreeNode& asked) { return (static_cast<Node&>(asked).*Method)(); }));
    }

    void Visit() override;

private:
    using Conditional = bool (*)(BehaviourTreeNode& asked);

    BehaviourTreeConditionalNode(BehaviourTreeNode& asked, Conditional conditionalDelegate);

    Ptr<BehaviourTreeNode> asked;
    Conditional conditionalDelegate;
};

}  // namespace battle
