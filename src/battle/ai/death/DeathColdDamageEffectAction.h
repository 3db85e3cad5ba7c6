#pragma once

#include "battle/ai/death/EffectDeathAction.h"

namespace battle {

// An explosion that hurts only enemies and leaves them cold.
class DeathColdDamageEffectAction : public EffectDeathAction {
public:
    explicit DeathColdDamageEffectAction(const EntityRef& entityRef)
        : EffectDeathAction(RegisteredType::DeathColdDamageEffectAction, entityRef, Parameter::cold_time) {}

protected:
    void ApplyDamage(GameFrame& frame) override;
};

}  // namespace battle
