#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// An attack for which the unit stands still.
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

// The reload time after a standing attack. It never ends for units other than bosses, so they attack once.
int32_t StrikeReload(const EntityConfig& config);

// A mob's standing attack on an enemy in reach.
class AI_AttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_AttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo, bool canBeInterrupted);

    bool CanInterrupt() override { return canBeInterrupted; }

private:
    bool canBeInterrupted;
};

}  // namespace battle
