/*
 * Turns a hero's normal hit into a critical one when the random roll succeeds, and then plays the
 * talent's visual on the hero.
 */
#include "battle/combat/effects/CriticalDamageTalentEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<CriticalDamageTalentEffect> EffectsExtension::CreateCriticalDamageTalentEffect(
    GameFrame& frame, const EntityRef& hero, const math::PseudoRandomDistribution& random, FP criticalPower) {
    const auto effect = frame.CreateEffect<CriticalDamageTalentEffect>();
    if (!effect) return nullptr;
    effect->targetRef = hero;
    effect->random = random;
    effect->criticalPower = criticalPower;
    return effect;
}

void CriticalDamageTalentEffect::PassSendDamage(GameFrame& frame, DamageBlock& block) {
    // Comes before the roll, so damage of other types uses up no random number.
    if (block.GetDamageType() != DamageType::Normal) return;
    if (!random.Next(frame.GetSystem<RandomSystem>()->GameRandomOneFP())) return;
    Damage first = block.GetDamage(0);
    // With a criticalPower of 0.5 the factor is 2.5, so 10 becomes 25. The change is made to a
    // copy, which has to be handed back to the block.
    first.damage = first.damage * (criticalPower + 2);
    first.critical = true;
    block.ModifyDamage(first);
    frame.Send(targetRef, PlayFxByIdEvent{EffectName});
}

}  // namespace battle
