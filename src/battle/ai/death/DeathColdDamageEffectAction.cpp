/*
 * Damages the enemies that the explosion reaches and gives each a cold effect that lasts for
 * effectTime steps.
 */
#include "battle/ai/death/DeathColdDamageEffectAction.h"

#include "battle/combat/EffectsExtension.h"

namespace battle {

void DeathColdDamageEffectAction::ApplyDamage(GameFrame& frame) {
    Hit(frame, AllegianceType::Enemy, [&](const EntityRef& target) {
        return EffectsExtension::RefOf(EffectsExtension::CreateColdEffect(frame, target, effectTime));
    });
}

}  // namespace battle
