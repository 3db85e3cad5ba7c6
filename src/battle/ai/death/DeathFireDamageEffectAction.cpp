#include "battle/ai/death/DeathFireDamageEffectAction.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

void DeathFireDamageEffectAction::OnStartRunning(GameFrame& frame) {
    SuicideDeathAction::OnStartRunning(frame);
    const EntityConfig& config = *frame.GetConfig(entityRef);
    explosionRadius = GetEffectRadius(frame);
    burningTime = config.GetFixedFrameValue(Parameter::burning_time, effectTime);
    delayStep = config.GetFixedFrameValue(Parameter::vortex_period, 0);
}

void DeathFireDamageEffectAction::ApplyDamage(GameFrame& frame) {
    Hit(frame, AllegianceType::Enemy, [&](const EntityRef& target) {
        return EffectsExtension::RefOf(
            EffectsExtension::CreateBurningDamageEffect(frame, target, damage, delayStep, burningTime));
    });
}

void DeathFireDamageEffectAction::State(math::Archive& ar) {
    SuicideDeathAction::State(ar);
    ar(burningTime, delayStep);
}

}  // namespace battle
