/*
 * Chooses among its children by priority. A visit first lets the children ahead of the current one
 * take over, then goes on from idx until a child runs or succeeds, and fails when none does. idx
 * keeps its value between visits while the selector runs, so a running child is resumed without
 * visiting the earlier ones.
 */
#include "battle/ai/tree/BehaviourTreeRequestSelector.h"

namespace battle {

BehaviourTreeRequestSelector::BehaviourTreeRequestSelector(GameFrame& gameFrame, const EntityRef& entityRef,
                                                           List childNodes)
    : BehaviourTreeNode(gameFrame, entityRef, std::move(childNodes)) {
    canSave = true;
}

void BehaviourTreeRequestSelector::Visit() {
    if (status != BTStatus::NODE_RUNNING) idx = 0;
    LetEarlierChildInterrupt();

    for (; idx < std::ssize(childNodes); idx++) {
        BehaviourTreeNode& child = *childNodes[idx];
        // A sleeping child is stopped and passed over. Sleep(5) at step 10 skips it in steps 10 to
        // 14.
        if (child.IsSleeping()) {
            child.Stop();
            continue;
        }
        child.isCurrentNode = true;
        child.Visit();
        if (child.status == BTStatus::NODE_RUNNING) {
            status = BTStatus::NODE_RUNNING;
            return;
        }
        if (child.status == BTStatus::NODE_FAILURE) child.Stop();
        if (child.status == BTStatus::NODE_SUCCESS) {
            child.Stop();
            status = BTStatus::NODE_SUCCESS;
            return;
        }
    }
    status = BTStatus::NODE_FAILURE;
}

void BehaviourTreeRequestSelector::LetEarlierChildInterrupt() {
    // The bound covers a selector without children, and an idx equal to their count, which State()
    // accepts.
    if (idx >= std::ssize(childNodes) || !childNodes[idx]->CanInterrupt()) return;
    // RequestInterrupt() has side effects, so the loop must end at the first child that returns true.
    for (int32_t i = 0; i < idx; i++) {
        // With idx 2, child 0 asleep and child 1 asking, child 2 is reset and Visit() goes on from
        // child 1. If that one then fails, child 2 starts afresh.
        if (childNodes[i]->IsSleeping() || !childNodes[i]->RequestInterrupt()) continue;
        childNodes[idx]->Reset();
        idx = i;
        return;
    }
}

void BehaviourTreeRequestSelector::Stop() {
    if (status != BTStatus::NODE_RUNNING) return;
    for (auto& child : childNodes) {
        if (child->status == BTStatus::NODE_RUNNING) child->Stop();
    }
}

void BehaviourTreeRequestSelector::Reset() {
    BehaviourTreeNode::Reset();
    idx = 0;
}

void BehaviourTreeRequestSelector::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(idx);
    // idx equals the count after a visit in which no child ran or succeeded.
    ar.Require(idx >= 0 && idx <= std::ssize(childNodes), "The current child of a behaviour doesn't exist");
}

}  // namespace battle
