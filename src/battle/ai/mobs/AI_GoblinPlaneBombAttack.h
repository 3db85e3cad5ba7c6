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

    // Keeps counting from one bomb to the next, so that the delay applies only to the first.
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
