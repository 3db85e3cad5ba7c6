#pragma once

#include "battle/ai/death/SuicideDeathAction.h"

namespace battle {

// The explosion sets enemies on fire, and them alone.
class DeathFireDamageEffectAction : public SuicideDeathAction {
public:
    explicit DeathFireDamageEffectAction(const EntityRef& entityRef)
        : SuicideDeathAction(ActionType::DeathFireDamageEffectAction, entityRef) {}

    void OnStartRunning(GameFrame& frame) override;

protected:
    void ApplyDamage(GameFrame& frame) override;
    void State(math::Archive& ar) override;

private:
    int32_t burningTime = 0;
    // Between two burns.
    int32_t delayStep = 0;
};

}  // namespace battle
