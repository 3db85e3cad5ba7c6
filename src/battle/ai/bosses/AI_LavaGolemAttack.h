#pragma once

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/TargetedSequence.h"
#include "battle/ai/bosses/ILavaGolemStats.h"

namespace battle {

// Steps back while it strikes at everybody around.
class AI_LavaGolemAttack : public BehaviourTreeNode {
public:
    AI_LavaGolemAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    void StepBack();
    void ApplyDamage();

    AttackCount count;
    FP damage;
    FP distance;
    // In degrees, but used as radians, so it covers every direction. Fixing this would change how battles go.
    FP angle;
    EntityRef currentTargetRef;
    FPVector3 goal;
};

// Follows a target and strikes it, but only after the golem's first splash attack.
class AI_LavaGolemAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_LavaGolemAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                               const ILavaGolemStats& stats);

    bool RequestInterrupt() override {
        return TargetedSequence::RequestInterrupt() && stats.UsedSplashAttack();
    }
    bool CanInterrupt() override { return false; }

private:
    const ILavaGolemStats& stats;
};

}  // namespace battle
