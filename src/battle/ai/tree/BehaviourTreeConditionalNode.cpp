/*
 * Turns a yes-or-no answer from another node into success or failure.
 */
#include "battle/ai/tree/BehaviourTreeConditionalNode.h"

namespace battle {

BehaviourTreeConditionalNode::BehaviourTreeConditionalNode(BehaviourTreeNode& asked,
                                                           Conditional conditionalDelegate)
    : BehaviourTreeNode(asked.Frame(), asked.Unit()),
      asked(&asked),
      conditionalDelegate(conditionalDelegate) {}

void BehaviourTreeConditionalNode::Visit() {
    // An answer stands until a reset makes the node ready, so the method isn't asked again before
    // that.
    if (status != BTStatus::NODE_READY) return;
    status = conditionalDelegate(*asked) ? BTStatus::NODE_SUCCESS : BTStatus::NODE_FAILURE;
}

}  // namespace battle
