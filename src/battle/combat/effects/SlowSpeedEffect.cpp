/*
 * Keeps a unit slow while its list of casters has an entry. Follow and UnFollow only edit the
 * list. Simulate applies the slowdown again in each step and reports the end when the list is
 * empty, and StopEffect then resets the speed.
 */
#include "battle/combat/effects/SlowSpeedEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<SlowSpeedEffect> EffectsExtension::CreateSlowSpeedEffect(GameFrame& frame, const EntityRef& targetRef) {
    const auto effect = frame.CreateEffect<SlowSpeedEffect>();
    if (!effect) return nullptr;
    effect->targetRef = targetRef;
    effect->casters.Clear();
    return effect;
}

void SlowSpeedEffect::Follow(const EntityRef& caster) {
    // A caster is listed once however often it follows, so it needs no matching number of
    // releases.
    if (!casters.Contains([&](const EntityRef& ref) { return ref == caster; })) casters.Add(caster);
}

void SlowSpeedEffect::UnFollow(const EntityRef& caster) {
    casters.Remove([&](const EntityRef& ref) { return ref == caster; });
}

float SlowSpeedEffect::ChangeSpeed(GameFrame& frame, SpeedMode mode) const {
    GameEntity& unit = *frame.GetGameEntity(targetRef);
    unit.SpeedComponent.SpeedModify(mode);
    // The move component has its own copy of the speed, which must be written after SpeedModify
    // has changed the source.
    unit.MoveComponent.moveSpeed = unit.SpeedComponent.GetCurrentSpeed();
    const float modificator = unit.SpeedComponent.Multiplayer();
    frame.Send(ChangeSpeedEvent{modificator});
    return modificator;
}

void SlowSpeedEffect::StartEffect(GameFrame& frame) {
    frame.Send(targetRef, ChangeSpeedEvent{ChangeSpeed(frame, SpeedMode::Slowdown)});
    frame.Send(SwampPuddleEvent{true});
}

bool SlowSpeedEffect::Simulate(GameFrame& frame) {
    ChangeSpeed(frame, SpeedMode::Slowdown);
    // A new effect has an empty list, so it needs a Follow before its first step or it ends there.
    return casters.Count == 0;
}

void SlowSpeedEffect::StopEffect(GameFrame& frame) {
    frame.Send(targetRef, ChangeSpeedEvent{ChangeSpeed(frame, SpeedMode::Reset)});
    frame.Send(SwampPuddleEvent{false});
}

void SlowSpeedEffect::RestoreEffect(GameFrame& frame) {
    if (casters.Count == 0) return;
    // Only events go out here; the speed itself stays as it is.
    frame.Send(targetRef, ChangeSpeedEvent{frame.GetGameEntity(targetRef)->SpeedComponent.Multiplayer()});
    frame.Send(SwampPuddleEvent{true});
}

}  // namespace battle
