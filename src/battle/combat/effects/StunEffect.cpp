/*
 * Stuns a unit by pushing a MobActionStun to the behaviour system, then lasts as long as that
 * action can be found. The action is made with the target and this effect's own ref, and
 * FindAction uses the same pair to get it back in later steps.
 */
#include "battle/combat/effects/StunEffect.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/actions/MobActionStun.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

namespace {

Ptr<BaseAction> FindAction(GameFrame& frame, const StunEffect& effect) {
    return frame.GetSystem<BehaviourSystem>()->GetAction(effect.targetRef, effect.entity.entityRef);
}

}  // namespace

Ptr<StunEffect> EffectsExtension::CreateStunEffect(GameFrame& frame, const EntityRef& targetRef,
                                                   int32_t duration) {
    const auto effect = frame.CreateEffect<StunEffect>();
    if (!effect) return nullptr;
    effect->targetRef = targetRef;
    // duration is what StartEffect hands to the action, and savedDuration keeps the full length
    // for Refresh.
    effect->duration = effect->savedDuration = duration;
    return effect;
}

void StunEffect::StartEffect(GameFrame& frame) {
    frame.GetSystem<BehaviourSystem>()->PushAction(
        targetRef, frame.MakeAction<MobActionStun>(targetRef, entity.entityRef, duration));
    frame.Send(HeroStunnedSecondsEvent{targetRef, Seconds(duration)});
}

bool StunEffect::Simulate(GameFrame& frame) {
    return !FindAction(frame, *this) && !frame.GetGameEntity(targetRef)->HealthComponent.IsDead();
}

void StunEffect::Refresh(GameFrame& frame) {
    const auto action = FindAction(frame, *this);
    // Without the action there is no stun to prolong. The type check also has to come before the
    // cast below.
    if (!action || action->Type() != RegisteredType::MobActionStun) return;
    duration = savedDuration;
    // The action holds its own duration, so both copies are reset together.
    static_cast<MobActionStun&>(*action).duration = savedDuration;
    frame.Send(HeroStunnedSecondsEvent{targetRef, Seconds(savedDuration)});
}

}  // namespace battle
