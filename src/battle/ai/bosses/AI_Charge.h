#pragma once

#include "battle/ai/attacks/TargetedSequence.h"
#include "battle/ai/bosses/BossDamage.h"

namespace battle {

// Dashes through its target, and hits everybody near the unit shortly before the dash ends.
class AI_Charge : public BehaviourTreeNode {
public:
    AI_Charge(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Start();
    // The goal of the dash: a little beyond the place where the target will be by then.
    static FPVector2 GetChargePoint(const GameEntity& target);
    static FP GetChargeSpeed(const FPVector2& targetPoint, const FPVector2& stayPoint);
    void ApplyDamage();

    FP attackDistance;
    int32_t stunTimeMin;
    int32_t stunTimeMax;
    bool isChargeStun;
    BossDamage bossDamage;
    int32_t time = 0;
};

// The boss charges once in its life.
class AI_ChargeSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_ChargeSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
