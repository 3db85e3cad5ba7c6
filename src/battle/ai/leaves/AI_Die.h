/*
 * Declares the leaf that a unit's tree runs when it dies.
 */
#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

class AI_Die : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

}  // namespace battle
