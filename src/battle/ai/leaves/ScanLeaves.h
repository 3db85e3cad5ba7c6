#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Finds a target for the sequence that it belongs to.
class ScanLeaf : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;

    void Visit() override;
    // Looks anew and changes nothing.
    bool HasEnemy() { return Scan().IsValid(); }

protected:
    virtual EntityRef Scan() = 0;
    // Whether the sequence's old target is still good enough. Else the leaf looks anew.
    virtual bool KeepsTarget() const { return false; }

    // Hands a target to the sequence, or fails without one.
    void Finish(const EntityRef& target);
    // Whether the sequence's old target can still be attacked.
    bool IsTargetAttackable() const;
    // The same for one no farther away than this.
    bool IsTargetWithin(FP distance) const;
};

// The enemy that stands best ahead. It stays the target as long as it is near.
class AI_ScanEnemy : public ScanLeaf {
public:
    AI_ScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance, FP angle);

protected:
    EntityRef Scan() override;
    bool KeepsTarget() const override { return IsTargetWithin(scanDistance); }

    FP scanDistance;
    FP angle;

private:
    // Some mobs look backwards.
    bool inverse;
};

// The same, but waits until there is one.
class AI_ScanEnemyAndWait : public AI_ScanEnemy {
public:
    using AI_ScanEnemy::AI_ScanEnemy;
    void Visit() override;
};

// The same, but never keeps the old target.
class AI_ScanNewTarget : public ScanLeaf {
public:
    AI_ScanNewTarget(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance, FP angle)
        : ScanLeaf(gameFrame, entityRef), scanDistance(scanDistance), angle(angle) {}

protected:
    EntityRef Scan() override;

private:
    FP scanDistance;
    FP angle;
};

// The nearest enemy around the unit. It stays the target wherever it goes.
class AI_ScanEnemyInRadius : public ScanLeaf {
public:
    AI_ScanEnemyInRadius(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance)
        : ScanLeaf(gameFrame, entityRef), scanDistance(scanDistance) {}

protected:
    EntityRef Scan() override;
    bool KeepsTarget() const override { return IsTargetAttackable(); }

private:
    FP scanDistance;
};

// The nearest enemy in a ring, and none when one stands inside it.
class AI_ScanEnemyCustomRadius : public ScanLeaf {
public:
    AI_ScanEnemyCustomRadius(GameFrame& gameFrame, const EntityRef& entityRef, FP minScanDistance,
                             FP maxScanDistance)
        : ScanLeaf(gameFrame, entityRef),
          minScanDistance(minScanDistance),
          maxScanDistance(maxScanDistance) {}

protected:
    EntityRef Scan() override;
    bool KeepsTarget() const override { return IsTargetAttackable(); }

private:
    FP minScanDistance;
    FP maxScanDistance;
};

// The player's gold carrier, when it is near.
class AI_ScanGoldRunner : public ScanLeaf {
public:
    AI_ScanGoldRunner(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance)
        : ScanLeaf(gameFrame, entityRef), scanDistance(scanDistance) {}

protected:
    EntityRef Scan() override;

private:
    FP scanDistance;
};

// A boss takes each enemy in reach once before it takes any a second time.
class AI_BossScanEnemy : public ScanLeaf {
public:
    AI_BossScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP minDistance, FP maxDistance);

    void Visit() override;
    void RestoreVisual() override;
    const EntityRef& Target() const { return target; }
    // Whether there is more than one enemy, near or far.
    bool HasManyTargets() const { return hasManyTargets; }

protected:
    void State(base::Archive& ar) override;
    // Once a step. Forgets whom it has taken when nobody else is left.
    EntityRef Scan() override;

private:
    EntityRef Pick();

    FastList<EntityRef> attacked{8};
    FastList<EntityRef> enemies{8};
    FP maxDistance;
    FP minDistance;
    int32_t updateFrame = -1;
    EntityRef target;
    bool hasManyTargets = false;
    bool appear = false;
};

}  // namespace battle
