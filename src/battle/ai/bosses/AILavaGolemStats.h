#pragma once

#include "battle/ai/bosses/ILavaGolemStats.h"
#include "battle/ai/tree/BehaviourTreeRequestSelector.h"

namespace battle {

// The lava golem's behaviour tree. The golem backs away from the squad before each splash attack.
class AILavaGolemStats : public BehaviourTreeRequestSelector, public ILavaGolemStats {
public:
    AILavaGolemStats(GameFrame& gameFrame, const EntityRef& entityRef);

    bool UsedSplashAttack() const override { return usedSplashAttack; }
    void SetUsedSplashAttack(bool used) override { usedSplashAttack = used; }

protected:
    void State(base::Archive& ar) override;

private:
    bool usedSplashAttack = false;
};

}  // namespace battle
