/*
 * Decides whether a hero's cast is free, and announces each success with a visual on the hero and
 * a talent event.
 */
#include "battle/combat/effects/FreeAbilityChanceTalentEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<FreeAbilityChanceTalentEffect> EffectsExtension::CreateFreeAbilityChanceTalentEffect(
    GameFrame& frame, const EntityRef& hero, const math::PseudoRandomDistribution& random, uint8_t id) {
    const auto effect = frame.CreateEffect<FreeAbilityChanceTalentEffect>();
    if (!effect) return nullptr;
    effect->targetRef = hero;
    effect->random = random;
    effect->id = id;
    return effect;
}

bool FreeAbilityChanceTalentEffect::IsFreeCast(GameFrame& frame, FP randomValue) {
    // The caller draws the random value, so this effect takes none from RandomSystem itself. A
    // failed roll sends no events.
    if (!random.Next(randomValue)) return false;
    frame.Send(targetRef, PlayFxByIdEvent{EffectName});
    frame.Send(TalentUsedEvent{TalentsEnum::FreeAbilityChanceTalent, id});
    return true;
}

}  // namespace battle
