/*
 * Counts down the steps of a duel and then, once, gives a damage effect to each unit that is alive
 * at that moment. After that Simulate returns at once, so units created later get no effect from
 * here.
 */
#include "battle/modes/duel/PvpRageSystem.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void PvpRageSystem::Inject(Injector& inject) { inject(damageEffectsSystem); }

void PvpRageSystem::Simulate(GameFrame& frame) {
    if (rage) return;
    // Tested before the countdown, so a start value of 1920 brings the rage in the 1921st call.
    if (timeToRage < 1) EnableRage(frame);
    timeToRage--;
}

void PvpRageSystem::EnableRage(GameFrame& frame) {
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
        const EntityRef unit = frame.CurrentEntities[i];
        if (frame.GetGameEntity(unit)->HealthComponent.IsDead()) continue;
        // Null when all effects of this kind are in use.
        if (const auto effect = EffectsExtension::CreatePvpRageDamageEffect(frame))
            damageEffectsSystem->AddEffect(unit, effect);
    }
    rage = true;
    frame.Send(GameTriggerEvent{"RageTriggerUI"});
}

}  // namespace battle
