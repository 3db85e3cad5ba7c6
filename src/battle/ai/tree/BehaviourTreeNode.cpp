/*
 * Holds what the nodes of a behaviour tree share: status, children, reloading and saved state. In
 * each step the tree spreads the step number with SetCurrentFrame(), then calls Visit(), and then
 * Process(), which resets finished branches. Reload times are measured against that step number,
 * so it has to be set first.
 */
#include "battle/ai/tree/BehaviourTreeNode.h"

#include "battle/world/GameFrame.h"

namespace battle {

BehaviourTreeNode::BehaviourTreeNode(GameFrame& gameFrame, const EntityRef& entityRef, List childNodes)
    : entityRef(entityRef), gameFrame(gameFrame) {
    SetChildren(std::move(childNodes));
}

void BehaviourTreeNode::SetChildren(List nodes) {
    childNodes = std::move(nodes.children);
    // ReloadParent() and Exit() rely on this link.
    for (auto& child : childNodes) child->parent = this;
}

Ptr<GameEntity> BehaviourTreeNode::entity() const { return gameFrame.GetGameEntity(entityRef); }

Ptr<EntityConfig> BehaviourTreeNode::config() const { return gameFrame.GetConfig(entityRef); }

Ptr<GameEntity> BehaviourTreeNode::FindUnit(const EntityRef& unit) const {
    // The config is asked for first, so a unit without one gives null.
    return gameFrame.GetConfig(unit) ? gameFrame.GetGameEntity(unit) : nullptr;
}

void BehaviourTreeNode::Visit() { status = BTStatus::NODE_FAILURE; }

void BehaviourTreeNode::Save() {
    // A node that can't be saved goes back to ready instead, and Restore() skips its branch.
    if (!canSave) return Reset();
    for (auto& child : childNodes) child->Save();
}

void BehaviourTreeNode::Restore() {
    if (!canSave) return;
    for (auto& child : childNodes) child->Restore();
}

void BehaviourTreeNode::RestoreVisual() {
    for (auto& child : childNodes) child->RestoreVisual();
}

bool BehaviourTreeNode::CanInterrupt() {
    for (auto& child : childNodes) {
        // A child that refuses only counts while it is the current one.
        if (!child->CanInterrupt() && child->isCurrentNode) return false;
    }
    return true;
}

void BehaviourTreeNode::Process() {
    if (status != BTStatus::NODE_RUNNING) return Reset();
    for (auto& child : childNodes) child->Process();
}

void BehaviourTreeNode::Reset() {
    isCurrentNode = false;
    // A ready node ends the walk, so its children are left alone.
    if (status == BTStatus::NODE_READY) return;
    // Stop() runs only for a node cut short, while its status is still NODE_RUNNING and before its
    // children are reset.
    if (status == BTStatus::NODE_RUNNING) Stop();
    status = BTStatus::NODE_READY;
    for (auto& child : childNodes) child->Reset();
}

void BehaviourTreeNode::OnDamageReceive(const DamageBlock& damage) {
    for (auto& child : childNodes) child->OnDamageReceive(damage);
}

void BehaviourTreeNode::SetCurrentFrame(int32_t frameCount) {
    FrameCount = frameCount;
    for (auto& child : childNodes) child->SetCurrentFrame(frameCount);
}

void BehaviourTreeNode::ReloadThis(int32_t timeout) {
    reloading = true;
    reloadTime = FrameCount;
    reloadTimeout = timeout;
}

// Needs a parent, whose CheckReload() then waits for the timeout.
void BehaviourTreeNode::ReloadParent(int32_t timeout) {
    parent->reloading = true;
    parent->reloadTime = FrameCount;
    parent->reloadTimeout = timeout;
}

bool BehaviourTreeNode::CheckReload() {
    if (reloadTimeout == never) return false;
    // A timeout of 10 begun in frame 100 still blocks frame 110 and is over in frame 111.
    if (reloading && reloadTimeout >= FrameCount - reloadTime) return false;
    reloading = false;
    return true;
}

void BehaviourTreeNode::Exit() {
    // Only the direct parent is marked, and a root has none.
    if (parent) parent->status = BTStatus::NODE_INTERRUPTED;
    status = BTStatus::NODE_INTERRUPTED;
}

void BehaviourTreeNode::State(base::Archive& ar) {
    // The status and the owner go through copies, so that a value read in is checked before it is
    // used.
    uint8_t number = static_cast<uint8_t>(status);
    EntityRef owner = entityRef;
    ar(number, lockTime, reloadTime, reloadTimeout, FrameCount, canSave, isCurrentNode, reloading,
       sharedTargetRef, owner);
    ar.Require(owner == entityRef, "A behaviour belongs to another unit");
    ar.Require(number <= static_cast<uint8_t>(BTStatus::NODE_INTERRUPTED),
               "A behaviour has an unknown status");
    status = static_cast<BTStatus>(number);
    // Children follow in their order, so reading needs a tree of the same shape.
    for (auto& child : childNodes) child->State(ar);
}

}  // namespace battle
