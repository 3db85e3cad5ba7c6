#pragma once

#include "battle/ai/death/SuicideDeathAction.h"

namespace battle {

// The explosion freezes whoever is near, friends too.
class DeathFreezingDamageEffectAction : public SuicideDeathAction {
public:
    explicit DeathFreezingDamageEffectAction(const EntityRef& entityRef)
        : SuicideDeathAction(ActionType::DeathFreezingDamageEffectAction, entityRef) {}

    void OnStartRunning(GameFrame& frame) override;

protected:
    void ApplyDamage(GameFrame& frame) override;
    void State(math::Archive& ar) override;

private:
    int32_t coldTime = 0;
};

}  // namespace battle
