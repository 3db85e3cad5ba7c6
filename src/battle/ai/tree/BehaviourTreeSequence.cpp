/*
 * Runs children in order and stays on a running child until it ends. A failed or sleeping child
 * ends the whole sequence with a failure. idx is the child to visit, while lastIndex trails behind
 * it, so that Visit() can stop the child it has left before it visits another.
 */
#include "battle/ai/tree/BehaviourTreeSequence.h"

#include "battle/ai/tree/BehaviourTreeConditionalNode.h"

namespace battle {

BehaviourTreeSequence::BehaviourTreeSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                             List childNodes)
    : BehaviourTreeNode(gameFrame, entityRef, std::move(childNodes)) {}

std::unique_ptr<BehaviourTreeNode> BehaviourTreeSequence::IfLoaded() {
    return BehaviourTreeConditionalNode::Of<&BehaviourTreeNode::CheckReload>(*this);
}

std::unique_ptr<BehaviourTreeNode> BehaviourTreeSequence::IfWanted() {
    return BehaviourTreeConditionalNode::Of<&BehaviourTreeNode::RequestInterrupt>(*this);
}

void BehaviourTreeSequence::Visit() {
    if (status == BTStatus::NODE_READY && !isStarted) {
        isStarted = true;
        OnStarted();
    }
    if (status != BTStatus::NODE_RUNNING) idx = 0;

    for (; idx < std::ssize(childNodes); idx++) {
        // When child 0 has succeeded, idx is 1 and lastIndex 0, so child 0 is stopped once more,
        // which Stop() must allow. A new run after a failure at child 1 likewise stops child 1
        // before visiting child 0.
        if (lastIndex != idx) {
            if (lastIndex >= 0) childNodes[lastIndex]->Stop();
            lastIndex = idx;
        }
        BehaviourTreeNode& child = *childNodes[idx];
        // Unlike in the selector, a sleeping child isn't skipped: the later children depend on it.
        if (child.IsSleeping()) {
            child.Stop();
            status = BTStatus::NODE_FAILURE;
            return;
        }
        child.isCurrentNode = true;
        child.Visit();
        if (child.status == BTStatus::NODE_FAILURE || child.status == BTStatus::NODE_SUCCESS) child.Stop();
        if (child.status == BTStatus::NODE_FAILURE || child.status == BTStatus::NODE_RUNNING) {
            // A child that has put itself to sleep counts as failed.
            status = child.IsSleeping() ? BTStatus::NODE_FAILURE : child.status;
            return;
        }
    }
    // A sequence without children also ends here and succeeds at once.
    status = BTStatus::NODE_SUCCESS;
}

void BehaviourTreeSequence::Stop() {
    // Cleared before the status check, so that a sequence that has already ended can call
    // OnStarted() again too.
    isStarted = false;
    if (status != BTStatus::NODE_RUNNING) return;
    for (auto& child : childNodes) {
        if (child->status == BTStatus::NODE_RUNNING) child->Stop();
    }
}

void BehaviourTreeSequence::Reset() {
    BehaviourTreeNode::Reset();
    idx = 0;
    lastIndex = -1;
}

void BehaviourTreeSequence::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(isStarted, idx, lastIndex);
    const auto count = std::ssize(childNodes);
    // lastIndex must be below the count because Visit() uses it as an index. idx may equal the
    // count, as it does after a success.
    ar.Require(idx >= 0 && idx <= count && lastIndex >= -1 && lastIndex < count,
               "The current child of a behaviour doesn't exist");
}

}  // namespace battle
