/*
 * Freezes a unit for a time by pushing an action onto its behaviour, and holds the Freeze and Thaw
 * helpers that HeroFreezingEffect uses too. StartEffect calls Freeze, Simulate counts up to the
 * duration, and StopEffect calls Thaw.
 */
#include "battle/combat/effects/FreezingEffect.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/actions/MobActionFreeze.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<FreezingEffect> EffectsExtension::CreateFreezingEffect(GameFrame& frame, const EntityRef& unit,
                                                           int32_t duration) {
    const auto effect = frame.CreateEffect<FreezingEffect>();
    if (!effect) return nullptr;
    effect->targetRef = unit;
    effect->duration = duration;
    effect->currentTime = 0;
    return effect;
}

void EffectsExtension::Freeze(GameFrame& frame, const EntityRef& unit, const EntityRef& effect) {
    // The action carries the effect's reference, by which Thaw finds it again among the unit's
    // actions.
    frame.GetSystem<BehaviourSystem>()->PushAction(unit, frame.MakeAction<MobActionFreeze>(unit, effect));
    frame.Send(unit, FreezingVisualEffectEvent{true, effect.entityType});
}

void EffectsExtension::Thaw(GameFrame& frame, const EntityRef& unit, const EntityRef& effect) {
    frame.Send(unit, FreezingVisualEffectEvent{false, effect.entityType});
    const auto action = frame.GetSystem<BehaviourSystem>()->GetAction(unit, effect);
    // The action may be gone by now, and the cast below is valid for this one type only.
    if (!action || action->Type() != RegisteredType::MobActionFreeze) return;
    static_cast<MobActionFreeze&>(*action).CompleteAction = true;
}

void FreezingEffect::StartEffect(GameFrame& frame) {
    EffectsExtension::Freeze(frame, targetRef, entity.entityRef);
}

// Counts up, so a duration of 0 or less ends with the first call.
bool FreezingEffect::Simulate(GameFrame&) { return ++currentTime >= duration; }

void FreezingEffect::StopEffect(GameFrame& frame) {
    EffectsExtension::Thaw(frame, targetRef, entity.entityRef);
}

// Starts the full duration over without pushing another action.
void FreezingEffect::Refresh(GameFrame&) { currentTime = 0; }

void FreezingEffect::RestoreEffect(GameFrame& frame) {
    // Sends the visual alone, as StartEffect would also push a freeze action.
    if (currentTime < duration)
        frame.Send(targetRef, FreezingVisualEffectEvent{true, EntityTypes::FreezingEffect});
}

}  // namespace battle
