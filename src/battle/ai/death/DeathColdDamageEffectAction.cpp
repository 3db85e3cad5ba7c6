#include "battle/ai/death/DeathColdDamageEffectAction.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

void DeathColdDamageEffectAction::OnStartRunning(GameFrame& frame) {
    SuicideDeathAction::OnStartRunning(frame);
    explosionRadius = GetEffectRadius(frame);
    coldTime = frame.GetConfig(entityRef)->GetFixedFrameValue(Parameter::cold_time, effectTime);
}

void DeathColdDamageEffectAction::ApplyDamage(GameFrame& frame) {
    Hit(frame, AllegianceType::Enemy, [&](const EntityRef& target) {
        return EffectsExtension::RefOf(EffectsExtension::CreateColdEffect(frame, target, coldTime));
    });
}

void DeathColdDamageEffectAction::State(math::Archive& ar) {
    SuicideDeathAction::State(ar);
    ar(coldTime);
}

}  // namespace battle
