#pragma once

#include <string>

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Lobs a blast that falls a little ahead of its target, on the squad's way.
class AI_GoblinShamanAttack : public BehaviourTreeNode {
public:
    AI_GoblinShamanAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Shoot(const FPVector3& point);

    AttackCount count;
    FP damage;
    std::string bullet;
};

// Shoots while no enemy is too near.
class AI_GoblinShamanRangeAttackSequence : public TargetedSequence<AI_ScanEnemyCustomRadius> {
public:
    AI_GoblinShamanRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, FP minScanDistance);
};

}  // namespace battle
