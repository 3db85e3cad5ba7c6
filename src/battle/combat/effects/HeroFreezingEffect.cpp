/*
 * Freezes a unit through the shared Freeze and Thaw helpers and adds damage to the hits it takes
 * meanwhile. The countdown starts from the fixed duration, and Refresh sets it back there.
 */
#include "battle/combat/effects/HeroFreezingEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<HeroFreezingEffect> EffectsExtension::CreateHeroFreezingEffect(GameFrame& frame,
                                                                   const EntityRef& targetRef, FP damage,
                                                                   FP damageMult, bool isSpell) {
    const auto effect = frame.CreateEffect<HeroFreezingEffect>();
    if (!effect) return nullptr;
    effect->targetRef = targetRef;
    effect->currentDuration = HeroFreezingEffect::duration;
    effect->damage = damage;
    effect->damageMultiplier = damageMult;
    effect->spell = isSpell;
    return effect;
}

void HeroFreezingEffect::StartEffect(GameFrame& frame) {
    EffectsExtension::Freeze(frame, targetRef, entity.entityRef);
}

bool HeroFreezingEffect::Simulate(GameFrame&) { return currentDuration-- == 1; }

void HeroFreezingEffect::StopEffect(GameFrame& frame) {
    EffectsExtension::Thaw(frame, targetRef, entity.entityRef);
}

// Resets the time only, so damage that has grown through earlier hits stays as high as it is.
void HeroFreezingEffect::Refresh(GameFrame&) { currentDuration = duration; }

void HeroFreezingEffect::RestoreEffect(GameFrame& frame) {
    // The visual is enough here, because Freeze would push an action as well.
    if (currentDuration != 0)
        frame.Send(targetRef, FreezingVisualEffectEvent{true, EntityTypes::HeroFreezingEffect});
}

void HeroFreezingEffect::PassReceiveDamage(GameFrame&, DamageBlock& block) {
    // The product is stored, so it builds up from the first hit on: a damage of 10 with a
    // multiplier of 2 adds 20, then 40, then 80.
    if (spell) damage = damage * damageMultiplier;
    block.AddDamage(Damage(damage, block.GetDamageType()));
}

}  // namespace battle
