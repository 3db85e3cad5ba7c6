#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

class AI_ReloadOnce;

// Breathes fire at everybody ahead.
class AI_DragonFireAttack : public BehaviourTreeNode {
public:
    AI_DragonFireAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Burn();

    AttackCount count;
    FP range;
    FP angle;
    FP damage;
    // The step in which the flame goes out.
    int32_t endFire;
};

// The fire attacks of a boss. Even the first one comes only after a whole reload.
class AI_DragonFireAttackSequence : public BehaviourTreeSequence {
public:
    AI_DragonFireAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }
    // AI_Landing restarts this reload, so that the dragon doesn't attack right after it has landed.
    Ptr<AI_ReloadOnce> ReloadOnce() const { return reloadOnce; }

private:
    FP attackDistance;
    FP angle;
    Ptr<AI_ReloadOnce> reloadOnce;
};

// The fire attacks of the small dragon.
class AI_DragonAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_DragonAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
