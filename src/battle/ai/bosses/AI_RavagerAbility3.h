#pragma once

#include <array>
#include <functional>

#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {

// Three blows at whoever stands ahead.
class AI_RavagerAbility3 : public BehaviourTreeNode {
public:
    AI_RavagerAbility3(GameFrame& gameFrame, const EntityRef& entityRef, std::function<void()> complete);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    void Strike();

    std::array<int32_t, 3> delays;
    int32_t time;
    FP damage;
    FP distance;
    // The sine of the configured angle, used like the angle itself. Fixing this would change how battles go.
    FP angle;
    std::function<void()> complete;
    int32_t currentTime = 0;
};

// Uses the ability after the third hit by a fire mage's spell.
class AI_RavagerAbility3Sequence : public BehaviourTreeSequence {
public:
    AI_RavagerAbility3Sequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }
    void OnDamageReceive(const DamageBlock& damage) override;

protected:
    void State(base::Archive& ar) override;

private:
    int32_t damageByFireMageCount = 0;
};

}  // namespace battle
