#pragma once

#include <string>

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Drops a bomb ahead, even if nobody is there.
class AI_GoblinPlaneBombAttack : public BehaviourTreeNode {
public:
    AI_GoblinPlaneBombAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Shoot();

    // This count never starts again from 0, so the delay applies only to the first bomb.
    AttackCount count;
    FP damage;
    std::string bullet;
    FP distance;
};

class AI_GoblinPlaneAttackSequence : public BehaviourTreeSequence {
public:
    AI_GoblinPlaneAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload(); }
};

}  // namespace battle
