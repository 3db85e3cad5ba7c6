#pragma once

#include <string>

#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// Hurls a club ahead, which hits everybody that it passes. The club is a separate unit.
class AI_BossOgreSpecialAttack : public BehaviourTreeNode {
public:
    AI_BossOgreSpecialAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Punch();

    int32_t delay;
    int32_t duration;
    FP distanceShift;
    FP distance;
    // Chosen so that the club has flown its whole distance when the attack ends.
    FP speed;
    FP damage;
    std::string spawnEntity;
    int32_t currentDuration = 0;
};

class AI_BossOgreSpecialAttackSequence : public TargetedSequence<AI_BossScanEnemy> {
public:
    AI_BossOgreSpecialAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool CanInterrupt() override { return false; }
};

}  // namespace battle
