/*
 * Raises the damage a unit takes by half for as long as the effect lasts, and freezes the unit
 * only after a delay. Simulate counts the steps and sends the freeze, and StopEffect takes it
 * back. The flag started links them: it records that the freeze went out, so that thawing and
 * restoring happen only for a unit that was really frozen.
 */
#include "battle/combat/effects/ShamanFreezingEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<ShamanFreezingEffect> EffectsExtension::CreateShamanFreezingEffect(GameFrame& frame,
                                                                       const EntityRef& caster,
                                                                       const EntityRef& targetRef,
                                                                       int32_t time) {
    const auto effect = frame.CreateEffect<ShamanFreezingEffect>();
    if (!effect) return nullptr;
    effect->sourceRef = caster;
    effect->targetRef = targetRef;
    effect->targetTime = time;
    effect->currentTime = 0;
    effect->started = false;
    return effect;
}

bool ShamanFreezingEffect::Simulate(GameFrame& frame) {
    currentTime++;
    // The freeze falls on step 8. Refresh sets the count back to 0 but leaves started alone, so
    // passing step 8 again doesn't freeze the unit twice.
    if (currentTime == Delay && !started) {
        started = true;
        EffectsExtension::Freeze(frame, targetRef, entity.entityRef);
    }
    return currentTime >= targetTime;
}

void ShamanFreezingEffect::StopEffect(GameFrame& frame) {
    // Views count the freezing effects on a unit, so one that ends before it has shown itself is no thaw.
    if (started) EffectsExtension::Thaw(frame, targetRef, entity.entityRef);
}

void ShamanFreezingEffect::Refresh(GameFrame&) { currentTime = 0; }

void ShamanFreezingEffect::RestoreEffect(GameFrame& frame) {
    if (started && currentTime < targetTime)
        frame.Send(targetRef, FreezingVisualEffectEvent{true, EntityTypes::ShamanFreezingEffect});
}

void ShamanFreezingEffect::PassReceiveDamage(GameFrame&, DamageBlock& block) {
    // A hit of 100 becomes 150, while healing passes through unchanged.
    block.ChangeDamage([](const Damage& hit) {
        return hit.damageType == DamageType::Healing ? hit.damage : hit.damage + hit.damage * FP::_0_50;
    });
}

}  // namespace battle
