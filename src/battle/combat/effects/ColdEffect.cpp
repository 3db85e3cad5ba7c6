/*
 * Makes hits on a unit half as strong again while a countdown runs. StartEffect and StopEffect
 * switch the freezing visual, but push no action to hold the unit in place.
 */
#include "battle/combat/effects/ColdEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<ColdEffect> EffectsExtension::CreateColdEffect(GameFrame& frame, const EntityRef& unit,
                                                   int32_t duration) {
    const auto effect = frame.CreateEffect<ColdEffect>();
    if (!effect) return nullptr;
    effect->targetRef = unit;
    effect->currentDuration = duration;
    return effect;
}

void ColdEffect::StartEffect(GameFrame& frame) {
    frame.Send(targetRef, FreezingVisualEffectEvent{true, EntityTypes::ColdEffect});
}

// The old value is compared, so a duration of 1 ends with the first call.
bool ColdEffect::Simulate(GameFrame&) { return currentDuration-- == 1; }

void ColdEffect::StopEffect(GameFrame& frame) {
    frame.Send(targetRef, FreezingVisualEffectEvent{false, EntityTypes::ColdEffect});
}

void ColdEffect::RestoreEffect(GameFrame& frame) {
    if (currentDuration != 0) StartEffect(frame);
}

void ColdEffect::PassReceiveDamage(GameFrame&, DamageBlock& block) {
    if (block.Healing()) return;
    FP sum;
    for (int32_t i = 0; i < block.GetDamageCount(); i++) sum += block.GetDamage(i).damage;
    // The extra half is one more amount in the block and the others stay as they are: hits of 30
    // and 10 gain a third of 20.
    block.AddDamage(Damage(sum / 2, block.GetDamageType(), block.IsCritical()));
}

}  // namespace battle
