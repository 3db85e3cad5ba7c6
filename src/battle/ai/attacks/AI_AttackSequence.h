#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Stops to strike.
class AI_StandingAttack : public BehaviourTreeNode {
public:
    AI_StandingAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo);

    void Visit() override;
    void Stop() override { parent->SetTarget({}); }

protected:
    void State(base::Archive& ar) override;
    virtual void Attack();

    FP damage;

private:
    void Start();

    AttackCount count;
    bool turnTo;
    EntityRef myTargetRef;
};

// The reload of such a strike. Only a boss strikes more than once in its life.
int32_t StrikeReload(const EntityConfig& config);

// A mob's strike on the spot.
class AI_AttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_AttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo, bool canBeInterrupted);

    bool CanInterrupt() override { return canBeInterrupted; }

private:
    bool canBeInterrupted;
};

}  // namespace battle
