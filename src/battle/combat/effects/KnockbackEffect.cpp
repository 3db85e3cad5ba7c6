/*
 * Works out how far and how long a unit is pushed, scaled by the source's knockback multiplier,
 * and hands the push to the unit's behaviour as an action.
 */
#include "battle/combat/effects/KnockbackEffect.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/actions/MobActionKnockBack.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<KnockbackEffect> EffectsExtension::CreateKnockBackEffect(GameFrame& frame, const EntityRef& source,
                                                             const EntityRef& targetRef,
                                                             const FPVector3& direction, int32_t duration,
                                                             FP distance) {
    const auto effect = frame.CreateEffect<KnockbackEffect>();
    if (!effect) return nullptr;
    // Null if the source no longer exists.
    const auto config = frame.GetConfig(source);
    // Falls back to 1, which leaves both values unscaled.
    const FP strength = config ? config->GetFixedFloatValue(Parameter::knockback_multiplier, 1) : FP::_1;
    effect->targetRef = targetRef;
    effect->direction = direction;
    // Adding a half before the cut to an integer rounds to the nearest frame: 5 frames at a
    // strength of 1.5 give 7.5, and so 8.
    effect->duration = (duration * strength + FP::_0_50).AsInt();
    // A distance of 0 stands for the default of 8, which is scaled too: at 1.5 it becomes 12.
    effect->distance = (distance == 0 ? FP(8) : distance) * strength;
    return effect;
}

void KnockbackEffect::StartEffect(GameFrame& frame) {
    frame.GetSystem<BehaviourSystem>()->PushAction(
        targetRef, frame.MakeAction<MobActionKnockBack>(targetRef, direction, duration, distance));
}

}  // namespace battle
