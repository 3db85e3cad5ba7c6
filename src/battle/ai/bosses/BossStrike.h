#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/leaves/ScanLeaves.h"

namespace battle {

// A boss's standing attack on the enemy that AI_BossScanEnemy has chosen. Two animations alternate.
class BossStrike : public BehaviourTreeNode {
public:
    void Visit() override;
    // The animation of the next strike: 0 and 1 in turn.
    int32_t GetNextAttackIndex();

protected:
    BossStrike(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
               Ptr<AI_BossScanEnemy> bossScanEnemy);

    virtual void Strike(const EntityRef& target) = 0;

    Ptr<AI_BossScanEnemy> bossScanEnemy;
    AttackCount count;
    FP damage;
    EntityRef targetRef;
    int32_t currentIndex = -1;

private:
    void Start();

    bool turnTo;
};

}  // namespace battle
