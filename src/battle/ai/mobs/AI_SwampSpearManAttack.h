#pragma once

#include <string>

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Throws a spear, which is a separate unit.
class AI_SwampSpearManAttack : public BehaviourTreeNode {
public:
    AI_SwampSpearManAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Aim();
    void Throw();

    int32_t delay;
    int32_t duration;
    FP distanceShift;
    FP damage;
    FP distance;
    // Chosen so that the spear has flown its whole range when the attack ends.
    FP speed;
    std::string spawnEntity;
    int32_t currentDuration = 0;
};

// Throws straight ahead when an enemy is in sight.
class AI_SwampSpearManAttack0Sequence : public BehaviourTreeSequence {
public:
    AI_SwampSpearManAttack0Sequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && CheckEnemy(); }
    bool CanInterrupt() override { return false; }

private:
    bool CheckEnemy();

    FP scanDistance;
    FP scanAngle;
};

// Turns to an enemy and throws at it.
class AI_SwampSpearManAttack1Sequence : public TargetedSequence<AI_ScanEnemy> {
public:
    AI_SwampSpearManAttack1Sequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload() && scan->HasEnemy(); }
    bool CanInterrupt() override { return false; }
};

}  // namespace battle
