#pragma once

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Finds the nearest enemy, frozen or not. Finds nobody while this shaman is itself frozen by another one.
class AI_SnowShamanScanEnemy : public ScanLeaf {
public:
    AI_SnowShamanScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance)
        : ScanLeaf(gameFrame, entityRef), scanDistance(scanDistance) {}

protected:
    EntityRef Scan() override;
    bool KeepsTarget() const override { return IsTargetWithin(scanDistance); }

private:
    FP scanDistance;
};

// Freezes an enemy and faces it until it thaws. Stopping the shaman frees the enemy.
class AI_SnowShamanDeBuffAttack : public BehaviourTreeNode {
public:
    AI_SnowShamanDeBuffAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    void RestoreVisual() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void Run();
    void Freeze();
    void BreakOff();
    bool IsFrozen(const EntityRef& unit) const;

    int32_t delay;
    int32_t freezeTime;
    int32_t frameCount = 0;
    bool attackComplete = false;
    EntityRef targetRef;
};

class AI_SnowShamanDeBuffAttackSequence : public TargetedSequence<AI_SnowShamanScanEnemy> {
public:
    AI_SnowShamanDeBuffAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
