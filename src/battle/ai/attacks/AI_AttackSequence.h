#pragma once

#include "battle/ai/leaves/ScanLeaves.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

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

    int32_t attackDelay;
    int32_t attackRate;
    bool turnTo;
    bool attackComplete = false;
    int32_t frameCount = 0;
    EntityRef myTargetRef;
};

// The reload of such a strike. Only a boss strikes more than once in its life.
int32_t StrikeReload(const EntityConfig& config);

// A mob's strike on the spot.
class AI_AttackSequence : public BehaviourTreeSequence {
public:
    AI_AttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo, bool canBeInterrupted);

    bool RequestInterrupt() override { return scanEnemy->HasEnemy() && CheckReload(); }
    bool CanInterrupt() override { return canBeInterrupted; }

private:
    bool canBeInterrupted;
    Ptr<AI_ScanEnemy> scanEnemy;
};

}  // namespace battle
