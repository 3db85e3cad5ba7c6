#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// A burning puddle: hurts whoever stands in it, heroes and mobs alike.
class AI_SendDamagePerTime : public BehaviourTreeNode {
public:
    AI_SendDamagePerTime(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void ApplyDamage();

    int32_t delayStep;
    // The damage per pulse.
    FP damage;
    // Squared.
    FP radius;
    bool aliveLimit;
    int32_t aliveTime;
    int32_t currentTime = 0;
};

}  // namespace battle
