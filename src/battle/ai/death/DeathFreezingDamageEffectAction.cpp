/*
 * Damages all other units that the explosion reaches and gives each a freezing effect that lasts
 * for effectTime steps.
 */
#include "battle/ai/death/DeathFreezingDamageEffectAction.h"

#include "battle/combat/EffectsExtension.h"

namespace battle {

void DeathFreezingDamageEffectAction::ApplyDamage(GameFrame& frame) {
    Hit(frame, AllegianceType::All, [&](const EntityRef& target) {
        return EffectsExtension::RefOf(EffectsExtension::CreateFreezingEffect(frame, target, effectTime));
    });
}

}  // namespace battle
