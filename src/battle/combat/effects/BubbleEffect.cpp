/*
 * Makes a unit invulnerable for a number of frames. Simulate counts countFrames down and ends the
 * effect at 0, or sooner once CountAliveHeroes gives 0. StartEffect and StopEffect switch the
 * looped visual on and off.
 */
#include "battle/combat/effects/BubbleEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<BubbleEffect> EffectsExtension::CreateBubbleEffect(GameFrame& frame, const EntityRef& unit,
                                                       int32_t countFrames) {
    const auto effect = frame.CreateEffect<BubbleEffect>();
    if (!effect) return nullptr;
    effect->targetRef = unit;
    effect->countFrames = countFrames;
    effect->step = countFrames / 4;
    effect->countToNextState = countFrames - effect->step;
    return effect;
}

void BubbleEffect::StartEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayLoopedFxByIdEvent{EffectId::BubbleEffect, true});
}

bool BubbleEffect::Simulate(GameFrame& frame) {
    if (countToNextState >= countFrames) countToNextState -= step;
    // Tested before the count goes down: with 3 frames, three calls return false and the fourth
    // returns true.
    if (CountAliveHeroes(frame) <= 0 || countFrames == 0) return true;
    countFrames--;
    return false;
}

void BubbleEffect::StopEffect(GameFrame& frame) {
    frame.Send(targetRef, PlayLoopedFxByIdEvent{EffectId::BubbleEffect, false});
}

void BubbleEffect::RestoreEffect(GameFrame& frame) {
    // Uses the same two conditions as Simulate, so a bubble that is about to end isn't shown
    // again.
    if (CountAliveHeroes(frame) > 0 && countFrames != 0) StartEffect(frame);
}

void BubbleEffect::PostPassReceiveDamage(GameFrame& frame, DamageBlock& block) {
    const std::string_view hit = EffectIdUtils::GetEffectIdName(EffectId::BubbleEffect_Hit);
    frame.Send(targetRef, PlayFxByIdEvent{hit}, PlaySoundPresetEvent{hit});
    // HealthRecoveryTalentEffect has the next and last priority, so it finds this flag set and
    // doesn't act on the hit.
    block.invulnerability = true;
}

int32_t BubbleEffect::CountAliveHeroes(GameFrame& frame) const {
    // The bearer's entity must still exist here, even if the bearer is dead.
    const GameEntity& bearer = *frame.GetGameEntity(targetRef);
    if (bearer.HealthComponent.IsDead()) return 0;
    return frame.GetTeamByController(static_cast<int32_t>(bearer.AgentController.controllerID)).Count();
}

}  // namespace battle
