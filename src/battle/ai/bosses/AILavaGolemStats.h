#pragma once

#include "battle/ai/bosses/ILavaGolemStats.h"
#include "battle/ai/tree/BehaviourTreeRequestSelector.h"

namespace battle {

// The lava golem's whole behaviour. It backs away from the squad, and splashes when it is far enough away.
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
