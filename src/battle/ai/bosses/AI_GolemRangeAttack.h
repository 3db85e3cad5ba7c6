#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {

struct EntityDeathEvent;

// Throws a rock that pushes its target back. If the golem is stunned meanwhile, it continues afterwards.
class AI_GolemRangeAttack : public BehaviourTreeNode {
public:
    AI_GolemRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    void Save() override;
    void Restore() override;

protected:
    void State(base::Archive& ar) override;

private:
    void InitTarget();
    void Run();
    void Shoot(const EntityRef& target);
    // The position of the golem's hand, which depends on the golem's size.
    FPVector3 GetStonePosition();
    bool CanGoOn();
    void OnDeath(const EntityDeathEvent& event);

    AttackCount count;
    FP damage;
    EntityRef currentRef;
    bool hasSavedData = false;
    BTStatus savedStatus = BTStatus::NODE_READY;
    int32_t savedFrameCount = 0;
    bool savedAttackComplete = false;
    Subscriptions subscriptions;
};

// A big golem throws once in its life, unless it is a boss.
class AI_GolemRangeAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_GolemRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

class AI_GolemBossRangeAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_GolemBossRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
