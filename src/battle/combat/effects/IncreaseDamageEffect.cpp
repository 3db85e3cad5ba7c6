/*
 * Raises the damage a unit deals by a percentage until its frames run out. The percentage is
 * turned into a fraction once, at creation, and PassSendDamage applies it to each amount in the
 * block.
 */
#include "battle/combat/effects/IncreaseDamageEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<IncreaseDamageEffect> EffectsExtension::CreateIncreaseDamageEffect(GameFrame& frame,
                                                                       const EntityRef& unit, FP percent,
                                                                       int32_t countFrames) {
    const auto effect = frame.CreateEffect<IncreaseDamageEffect>();
    if (!effect) return nullptr;
    effect->targetRef = unit;
    // A percent of 50 is stored as 0.5.
    effect->damageMultiplayer = percent / FP::_100;
    effect->countFrames = effect->savedCountFrames = countFrames;
    return effect;
}

float IncreaseDamageEffect::TimeInSeconds() const { return Seconds(countFrames); }

void IncreaseDamageEffect::StartEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayLoopedFxByIdEvent{EffectId::IncreaseDamageEffect, true});
}

// Subtracts before it compares, so 3 frames end with the third call, and 0 frames end with the
// first.
bool IncreaseDamageEffect::Simulate(GameFrame&) { return --countFrames < 1; }

void IncreaseDamageEffect::StopEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayLoopedFxByIdEvent{EffectId::IncreaseDamageEffect, false});
}

// Goes back to the full length instead of adding to the time left.
void IncreaseDamageEffect::Refresh(GameFrame&) { countFrames = savedCountFrames; }

void IncreaseDamageEffect::RestoreEffect(GameFrame& frame) {
    if (countFrames > 0) StartEffect(frame);
}

void IncreaseDamageEffect::PassSendDamage(GameFrame&, DamageBlock& block) {
    // The fraction comes on top of the hit: 0.5 turns 40 into 60.
    block.ChangeDamage([&](const Damage& hit) { return hit.damage + hit.damage * damageMultiplayer; });
}

}  // namespace battle
