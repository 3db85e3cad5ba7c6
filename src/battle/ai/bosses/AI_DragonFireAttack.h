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

// A boss's breath. The first comes a whole reload after the sequence was reached.
class AI_DragonFireAttackSequence : public BehaviourTreeSequence {
public:
    AI_DragonFireAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }
    // Who lands waits for the first one again.
    Ptr<AI_ReloadOnce> ReloadOnce() const { return reloadOnce; }

private:
    FP attackDistance;
    FP angle;
    Ptr<AI_ReloadOnce> reloadOnce;
};

// That of the small dragon.
class AI_DragonAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_DragonAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
