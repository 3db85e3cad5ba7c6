#pragma once

#include <string>

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Backs away from its target and shoots at it, one bolt after the other.
class AI_SuccubusAttack : public BehaviourTreeNode {
public:
    AI_SuccubusAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void BackAway(const GameEntity& target);
    void Shoot(const EntityRef& target);

    AttackCount count;
    FP damage;
    std::string bullet;
};

// Attacks for as long as there is a target.
class AI_SuccubusAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_SuccubusAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
