/*
 * Takes a fixed share off each hit that isn't healing until a step counter runs out, and switches
 * a looped visual on the target on and off. Both creators share one setup and differ only in
 * effectId, which picks the visual. countFrames holds the steps left, and Refresh fills it up
 * again from savedCountFrames.
 */
#include "battle/combat/effects/ShieldEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<ShieldEffect> EffectsExtension::CreateShieldEffect(GameFrame& frame, const EntityRef& targetRef,
                                                       int32_t percent, int32_t countFrames) {
    const auto effect = frame.CreateEffect<ShieldEffect>();
    if (!effect) return nullptr;
    effect->targetRef = targetRef;
    effect->countFrames = effect->savedCountFrames = countFrames;
    // Whole percent come in: 25 becomes 0.25, and a hit of 200 then does 150. The conversion to FP
    // comes before the division, because integers would give 0 for everything below 100.
    effect->percent = FP(percent) / 100;
    effect->effectId = EffectId::ShieldEffect;
    return effect;
}

Ptr<ShieldEffect> EffectsExtension::CreateLoveShieldEffect(GameFrame& frame, const EntityRef& targetRef,
                                                           int32_t percent, int32_t countFrames) {
    const auto effect = CreateShieldEffect(frame, targetRef, percent, countFrames);
    // StartEffect sends effectId, so it has to be set before the effect starts.
    if (effect) effect->effectId = EffectId::LoveShieldEffect;
    return effect;
}

float ShieldEffect::TimeInSeconds() const { return Seconds(countFrames); }

void ShieldEffect::StartEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayLoopedFxByIdEvent{effectId, true});
}

// Counts first and tests then, so a count of 3 ends on the third step.
bool ShieldEffect::Simulate(GameFrame&) { return --countFrames < 1; }

void ShieldEffect::StopEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayLoopedFxByIdEvent{effectId, false});
}

void ShieldEffect::Refresh(GameFrame&) { countFrames = savedCountFrames; }

void ShieldEffect::RestoreEffect(GameFrame& frame) {
    if (countFrames > 0) StartEffect(frame);
}

void ShieldEffect::PostPassReceiveDamage(GameFrame&, DamageBlock& block) {
    block.ChangeDamage([&](const Damage& hit) {
        return hit.damageType == DamageType::Healing ? hit.damage : hit.damage - hit.damage * percent;
    });
}

}  // namespace battle
