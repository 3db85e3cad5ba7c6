#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Finds a target for the sequence that it belongs to.
class ScanLeaf : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;

    void Visit() override;
    // Whether a new search finds an enemy. Doesn't change the sequence's target.
    bool HasEnemy() { return Scan().IsValid(); }

protected:
    virtual EntityRef Scan() = 0;
    // Whether the sequence's old target is kept, instead of searching again.
    virtual bool KeepsTarget() const { return false; }

    // Sets the sequence's target. The node fails if the target is invalid.
    void Finish(const EntityRef& target);
    // Whether the sequence's old target can still be attacked.
    bool IsTargetAttackable() const;
    // Whether the sequence's old target can still be attacked and is within this distance.
    bool IsTargetWithin(FP distance) const;
};

// Finds the enemy closest to the unit's line of sight, and keeps it as the target while it is near.
class AI_ScanEnemy : public ScanLeaf {
public:
    AI_ScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance, FP angle);

protected:
    EntityRef Scan() override;
    bool KeepsTarget() const override { return IsTargetWithin(scanDistance); }

    FP scanDistance;
    FP angle;

private:
    // True for mobs that look backwards.
    bool inverse;
};

// Like AI_ScanEnemy, but waits until there is an enemy.
class AI_ScanEnemyAndWait : public AI_ScanEnemy {
public:
    using AI_ScanEnemy::AI_ScanEnemy;
    void Visit() override;
};

// Like AI_ScanEnemy, but never keeps the old target.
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

// Finds the nearest enemy around the unit, and keeps it as the target at any distance.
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

// Finds the nearest enemy, if its distance is between minScanDistance and maxScanDistance.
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

// Finds the player's gold runner when it is near.
class AI_ScanGoldRunner : public ScanLeaf {
public:
    AI_ScanGoldRunner(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance)
        : ScanLeaf(gameFrame, entityRef), scanDistance(scanDistance) {}

protected:
    EntityRef Scan() override;

private:
    FP scanDistance;
};

// Finds the next target of a boss, which attacks every enemy in reach once before it attacks one again.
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
    // Searches once per step. When every enemy in reach has had its turn, all may be chosen again.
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
