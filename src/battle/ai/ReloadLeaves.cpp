/*
 * Leaves that succeed on every visit and differ in when they reload their parent: each time, the
 * first time only, or when the count of visits reaches punchCount.
 */
#include "battle/ai/ReloadLeaves.h"

namespace battle {

void AI_Reload::Visit() {
    status = BTStatus::NODE_SUCCESS;
    ReloadParent(timeout);
}

void AI_Reload::State(math::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(timeout);
}

void AI_ReloadOnce::Visit() {
    status = BTStatus::NODE_SUCCESS;
    if (!was) ReloadParent(timeout);
    was = true;
}

void AI_ReloadOnce::State(math::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // Keeping was in the state stops a restored leaf from reloading its parent again.
    ar(was);
}

void AI_Count::Visit() {
    status = BTStatus::NODE_SUCCESS;
    if (++count < punchCount) return;
    ReloadParent(timeout);
    count = 1;
}

void AI_Count::State(math::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count);
}

}  // namespace battle
