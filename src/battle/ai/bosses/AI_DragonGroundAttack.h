#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

// Strikes everybody ahead, with one of four animations.
class AI_DragonGroundAttack : public BehaviourTreeNode {
public:
    AI_DragonGroundAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void Strike();
    // Finds the enemies that will be in reach when the hit comes.
    TargetList FindTargets() const;

    AttackCount count;
    FP damage;
    FP attackDistance;
    FP angle;
};

// Repeats the attack while an enemy is in reach.
class AI_DragonGroundAttackSequence : public BehaviourTreeSequence {
public:
    AI_DragonGroundAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }

private:
    FP attackDistance;
    FP angle;
};

}  // namespace battle
