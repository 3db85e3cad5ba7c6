/*
 * Leaves that always succeed when visited, and start a reload at each visit, once until restarted,
 * or after counting visits.
 */
#include "battle/ai/leaves/ReloadLeaves.h"

namespace battle {

void AI_Reload::Visit() {
    status = BTStatus::NODE_SUCCESS;
    ReloadParent(timeout);
}

void AI_Reload::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(timeout);
}

void AI_ReloadOnce::Visit() {
    status = BTStatus::NODE_SUCCESS;
    if (!was) ReloadParent(timeout);
    was = true;
}

void AI_ReloadOnce::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(was);
}

void AI_Count::Visit() {
    status = BTStatus::NODE_SUCCESS;
    // With punchCount 3, the first visit counts to 2 and returns; the second reaches 3 and
    // reloads.
    if (++count < punchCount) return;
    ReloadParent(timeout);
    count = 1;
}

void AI_Count::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count);
}

}  // namespace battle
