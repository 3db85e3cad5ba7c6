#pragma once

#include <string>

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Keeps shooting at one target, and rides away whenever the target comes too close. The status is never
// NODE_RUNNING, so the sequence ends after each step and starts again in the next.
class AI_GoblinRiderRangeAttack : public BehaviourTreeNode {
public:
    AI_GoblinRiderRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    enum class Phase : uint8_t { Scan = 0, Move = 1, Wait = 2 };

    // Looks for a target, and returns whether it found one.
    bool Scan();
    bool IsTargetTooClose() const;
    void RideAway();
    void Attack();

    int32_t attackTime;
    int32_t attackDelay;
    FP damage;
    FP angle;
    FP attackDistance;
    std::string bullet;
    // True for riders that look and shoot backwards.
    bool inverse;
    EntityRef targetRef;
    int32_t currentAttackTime = 0;
    Phase currentState = Phase::Scan;
};

class AI_GoblinRiderRangeAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_GoblinRiderRangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return scan->HasEnemy(); }
    bool CanInterrupt() override { return false; }
};

}  // namespace battle
