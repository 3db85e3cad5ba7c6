#pragma once

#include "battle/ai/death/EffectDeathAction.h"

namespace battle {

// An explosion that hurts only enemies and sets them on fire.
class DeathFireDamageEffectAction : public EffectDeathAction {
public:
    explicit DeathFireDamageEffectAction(const EntityRef& entityRef)
        : EffectDeathAction(RegisteredType::DeathFireDamageEffectAction, entityRef, Parameter::burning_time) {
    }

    void OnStartRunning(GameFrame& frame) override;

protected:
    void ApplyDamage(GameFrame& frame) override;
    void State(base::Archive& ar) override;

private:
    // The steps from one burn to the next.
    int32_t delayStep = 0;
};

}  // namespace battle
