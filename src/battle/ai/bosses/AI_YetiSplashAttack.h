#pragma once

#include <array>

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Three waves through the ground ahead. The last goes twice as far.
class AI_YetiSplashAttack : public BehaviourTreeNode {
public:
    AI_YetiSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Run();
    void Wave(uint8_t index, FP reach);

    // The delay of the last wave, and the duration of the whole attack.
    AttackCount count;
    std::array<int32_t, 2> firstDelays;
    FP damage;
    FP distance;
    FP angle;
};

class AI_YetiSplashAttackSequence : public BehaviourTreeSequence {
public:
    AI_YetiSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override { return CheckReload(); }
    bool CanInterrupt() override { return false; }
};

}  // namespace battle
