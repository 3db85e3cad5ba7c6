#include "battle/ai/death/DeathFreezingDamageEffectAction.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

void DeathFreezingDamageEffectAction::OnStartRunning(GameFrame& frame) {
    SuicideDeathAction::OnStartRunning(frame);
    explosionRadius = GetEffectRadius(frame);
    coldTime = frame.GetConfig(entityRef)->GetFixedFrameValue(Parameter::freezing_time, effectTime);
}

void DeathFreezingDamageEffectAction::ApplyDamage(GameFrame& frame) {
    Hit(frame, AllegianceType::All, [&](const EntityRef& target) {
        return EffectsExtension::RefOf(EffectsExtension::CreateFreezingEffect(frame, target, coldTime));
    });
}

void DeathFreezingDamageEffectAction::State(math::Archive& ar) {
    SuicideDeathAction::State(ar);
    ar(coldTime);
}

}  // namespace battle
