#pragma once

#include "battle/ai/death/EffectDeathAction.h"

namespace battle {

// An explosion that freezes every unit near it, friends too.
class DeathFreezingDamageEffectAction : public EffectDeathAction {
public:
    explicit DeathFreezingDamageEffectAction(const EntityRef& entityRef)
        : EffectDeathAction(RegisteredType::DeathFreezingDamageEffectAction, entityRef,
                            Parameter::freezing_time) {}

protected:
    void ApplyDamage(GameFrame& frame) override;
};

}  // namespace battle
