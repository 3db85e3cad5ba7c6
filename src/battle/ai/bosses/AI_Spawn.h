#pragma once

#include "battle/ai/bosses/AI_SpawnAnimation.h"

namespace battle {

// Summons the groups that are listed in the unit's configuration, one after the other.
class AI_Spawn : public AI_SpawnAnimation {
public:
    using AI_SpawnAnimation::AI_SpawnAnimation;

protected:
    void State(base::Archive& ar) override;

private:
    void Spawn() override;

    int32_t index = 0;
};

// Summons the next group when no summoned unit is left.
class AI_RavagerAbility2Sequence : public BehaviourTreeSequence {
public:
    AI_RavagerAbility2Sequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }
    void Stop() override;
};

}  // namespace battle
