/*
 * Deals damage to a unit each time its remaining duration is a multiple of delayStep, until the
 * duration runs out. StartEffect and StopEffect switch the looped flame on and off around that
 * time.
 */
#include "battle/combat/effects/BurningDamageEffect.h"

#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<BurningDamageEffect> EffectsExtension::CreateBurningDamageEffect(GameFrame& frame, const EntityRef& unit,
                                                                     FP damage, int32_t delayStep,
                                                                     int32_t duration) {
    const auto effect = frame.CreateEffect<BurningDamageEffect>();
    if (!effect) return nullptr;
    effect->targetRef = unit;
    effect->damage = damage;
    effect->delayStep = delayStep;
    effect->currentDuration = duration;
    return effect;
}

void BurningDamageEffect::StartEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayFXLoopedEvent{true, fxEffectName});
}

bool BurningDamageEffect::Simulate(GameFrame& frame) {
    // Avoids x % 0 and INT32_MIN % -1, which would crash.
    const bool burns =
        delayStep == 0 ? currentDuration == 0 : delayStep == -1 || currentDuration % delayStep == 0;
    // With a duration of 64 and a step of 16, the unit burns at 64, 48, 32 and 16, so the first
    // burn comes at once. The unit is passed twice, as no other source is kept.
    if (burns) frame.GetSystem<DamageSystem>()->SendDamage(targetRef, targetRef, damage, DamageType::Normal);
    // Compares first and subtracts afterwards, so a duration of 64 ends with the 64th call.
    return currentDuration-- == 1;
}

void BurningDamageEffect::RestoreEffect(GameFrame& frame) { StartEffect(frame); }

void BurningDamageEffect::StopEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayFXLoopedEvent{false, fxEffectName});
}

}  // namespace battle
