#pragma once

#include <string>

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Throws a fireball to the point where it will meet the moving target. The fireball is a separate unit.
class AI_GenieRangeSplashAttack : public BehaviourTreeNode {
public:
    AI_GenieRangeSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Shoot(const GameEntity& target);
    // The direction in which a ball from this start meets the target.
    FPVector2 Aim(const FPVector2& start, const GameEntity& target) const;

    AttackCount count;
    std::string spawnEntity;
    FP damage;
    FP flyDistance;
    FP flySpeed;
};

class AI_GenieSplashAttackSequence : public TargetedSequence<AI_ScanNewTarget> {
public:
    AI_GenieSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

class AI_GenieBossSplashAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_GenieBossSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
