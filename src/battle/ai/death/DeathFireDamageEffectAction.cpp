/*
 * Damages the enemies that the explosion reaches and gives each a burning effect that outlasts the
 * action.
 */
#include "battle/ai/death/DeathFireDamageEffectAction.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

void DeathFireDamageEffectAction::OnStartRunning(GameFrame& frame) {
    // The base reads the damage, radius and effect time, which ApplyDamage needs later.
    EffectDeathAction::OnStartRunning(frame);
    delayStep = frame.GetConfig(entityRef)->GetFixedFrameValue(Parameter::vortex_period, 0);
}

void DeathFireDamageEffectAction::ApplyDamage(GameFrame& frame) {
    Hit(frame, AllegianceType::Enemy, [&](const EntityRef& target) {
        // The burning effect gets the same damage value as the explosion itself.
        return EffectsExtension::RefOf(
            EffectsExtension::CreateBurningDamageEffect(frame, target, damage, delayStep, effectTime));
    });
}

void DeathFireDamageEffectAction::State(base::Archive& ar) {
    EffectDeathAction::State(ar);
    ar(delayStep);
}

}  // namespace battle
