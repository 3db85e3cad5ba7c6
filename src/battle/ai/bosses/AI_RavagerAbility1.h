#pragma once

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// A blow at every enemy on the field.
class AI_RavagerAbility1 : public BehaviourTreeNode {
public:
    AI_RavagerAbility1(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    void RestoreVisual() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Strike();

    int32_t delay;
    int32_t time;
    FP damage;
    int32_t currentTime = 0;
};

// Uses the ability once, when the Ravager's health has fallen to hpBound percent.
class AI_RavagerAbility1Sequence : public BehaviourTreeSequence {
public:
    AI_RavagerAbility1Sequence(GameFrame& gameFrame, const EntityRef& entityRef, int32_t hpBound);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }

private:
    int32_t hpBound;
};

}  // namespace battle
