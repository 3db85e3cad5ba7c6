#pragma once

#include "battle/ai/BehaviourTreeNode.h"

namespace battle {

// Never acts.
class AI_DoNothing : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

// Holds a hero still for good.
class AI_StopHeroLoop : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

}  // namespace battle
