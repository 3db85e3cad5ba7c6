#pragma once

#include "battle/ai/death/SuicideDeathAction.h"

namespace battle {

// The explosion hurts enemies alone, and leaves them cold.
class DeathColdDamageEffectAction : public SuicideDeathAction {
public:
    explicit DeathColdDamageEffectAction(const EntityRef& entityRef)
        : SuicideDeathAction(ActionType::DeathColdDamageEffectAction, entityRef) {}

    void OnStartRunning(GameFrame& frame) override;

protected:
    void ApplyDamage(GameFrame& frame) override;
    void State(math::Archive& ar) override;

private:
    int32_t coldTime = 0;
};

}  // namespace battle
