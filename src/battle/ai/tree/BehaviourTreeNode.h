#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

#include "base/serialization/Archive.h"
#include "battle/ai/tree/BTStatus.h"
#include "battle/world/DamageBlock.h"
#include "battle/world/Ptr.h"

namespace battle {

class EntityConfig;
class GameFrame;
struct GameEntity;

// A part of a unit's behaviour. A leaf overrides Visit and sets its status there; composites decide which
// child runs.
class BehaviourTreeNode : public base::SerializableState {
public:
    using Children = std::vector<std::unique_ptr<BehaviourTreeNode>>;

    // A reload of this length never ends.
    static constexpr int32_t never = std::numeric_limits<int32_t>::max();

    // Child nodes, in order of priority: {Make<A>(), Make<B>()}. Braces also guarantee that the nodes are
    // made in that order, unlike the arguments of a call.
    struct List {
        template <class... Node>
        List(std::unique_ptr<Node>... nodes) {
            Add(std::move(nodes)...);
        }
        template <class... Node>
        void Add(std::unique_ptr<Node>... nodes) {
            (children.push_back(std::move(nodes)), ...);
        }

        Children children;
    };

    BehaviourTreeNode(GameFrame& gameFrame, const EntityRef& entityRef, List childNodes = {});
    BehaviourTreeNode(const BehaviourTreeNode&) = delete;
    BehaviourTreeNode& operator=(const BehaviourTreeNode&) = delete;

    virtual void Visit();
    // Called when the node ends: undoes whatever lasts only while it runs. May be called more than once.
    virtual void Stop() {}
    // Save() is called when another action takes control of the unit, Restore() when it gives control back.
    virtual void Save();
    virtual void Restore();
    // Called after a snapshot was read, to send the visual events of the current state again.
    virtual void RestoreVisual();
    // Whether the node wants to interrupt a later sibling.
    virtual bool RequestInterrupt() { return false; }
    virtual bool CanInterrupt();
    // Called after every visit of the tree. Resets nodes that aren't running.
    virtual void Process();
    virtual void Reset();
    virtual void OnDamageReceive(const DamageBlock& damage);

    void SetCurrentFrame(int32_t frameCount);
    // Skips the node for this many steps.
    void Sleep(int32_t steps) { lockTime = FrameCount + steps; }
    bool IsSleeping() const { return FrameCount < lockTime; }
    // Starts a reload: CheckReload() returns false until more than "timeout" steps have passed.
    void ReloadThis(int32_t timeout);
    void ReloadParent(int32_t timeout);
    bool CheckReload();
    // Interrupts this node and its parent.
    void Exit();

    GameFrame& Frame() const { return gameFrame; }
    const EntityRef& Unit() const { return entityRef; }
    BTStatus Status() const { return status; }
    const Children& GetNodes() const { return childNodes; }
    const EntityRef& GetTarget() const { return sharedTargetRef; }
    void SetTarget(const EntityRef& target) { sharedTargetRef = target; }

protected:
    // A subclass first calls its base, then adds its own fields.
    void State(base::Archive& ar) override;

    // Sets the children of a node that creates them in the body of its constructor.
    void SetChildren(List nodes);
    // Makes a node for the same unit.
    template <class Node, class... Arguments>
    std::unique_ptr<Node> Make(Arguments&&... arguments) const {
        return std::make_unique<Node>(gameFrame, entityRef, std::forward<Arguments>(arguments)...);
    }

    Ptr<GameEntity> entity() const;
    Ptr<EntityConfig> config() const;
    // Null for a unit that is gone, even if another one reuses its slot.
    Ptr<GameEntity> FindUnit(const EntityRef& unit) const;
    // The target of the parent, or null.
    Ptr<GameEntity> TargetUnit() const { return FindUnit(parent->GetTarget()); }

    Ptr<BehaviourTreeNode> parent;
    Children childNodes;
    BTStatus status = BTStatus::NODE_READY;
    int32_t lockTime = 0;
    // Whether the node keeps its state while another action runs.
    bool canSave = false;
    bool isCurrentNode = false;
    int32_t reloadTime = 0;
    int32_t reloadTimeout = 0;
    bool reloading = false;
    // The target that this composite's scan leaf has found, for its other children.
    EntityRef sharedTargetRef;
    int32_t FrameCount = 0;
    EntityRef entityRef;
    GameFrame& gameFrame;

    friend class BehaviourTreeRequestSelector;
    friend class BehaviourTreeSequence;
};

}  // namespace battle
