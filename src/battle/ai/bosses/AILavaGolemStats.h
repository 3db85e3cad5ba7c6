#pragma once

#include "battle/ai/bosses/ILavaGolemStats.h"
#include "battle/ai/tree/BehaviourTreeRequestSelector.h"

namespace battle {

// The lava golem's whole behaviour. It keeps away from the squad, and splashes once it is far enough.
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
