#include "battle/combat/effects/HealthRecoveryTalentEffect.h"

#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<HealthRecoveryTalentEffect> EffectsExtension::CreateHealthRecoveryTalentEffect(
    GameFrame& frame, const EntityRef& hero, const math::PseudoRandomDistribution& random, FP health) {
    const auto effect = frame.CreateEffect<HealthRecoveryTalentEffect>();
    if (!effect) return nullptr;
    effect->targetRef = hero;
    effect->random = random;
    effect->health = health;
    return effect;
}

bool HealthRecoveryTalentEffect::Simulate(GameFrame& frame) {
    health = frame.GetGameEntity(targetRef)->HealthComponent.healthAmount;
    return false;
}

void HealthRecoveryTalentEffect::PostPassReceiveDamage(GameFrame& frame, DamageBlock& block) {
    const auto hero = frame.GetGameEntity(targetRef);
    // The heal below calls this function again. That call returns here, because "health" is still 0 or less.
    if (block.invulnerability || !hero->IsAttackable() || health <= 0) return;
    for (const Damage& hit : block.damages)
        health += hit.damageType == DamageType::Healing ? hit.damage : -hit.damage;
    // Draws the random number even if the hit doesn't kill, because each draw changes all later ones.
    const FP roll = frame.GetSystem<RandomSystem>()->GameRandomOneFP();
    if (health > 0 || !random.Next(roll)) return;

    frame.GetSystem<DamageSystem>()->SendDamage(targetRef, targetRef, hero->HealthComponent.MaxHealthAmount,
                                                DamageType::Healing);
    frame.Send(targetRef, PlaySpecialHealEffectEvent{targetRef}, PlayFxByIdEvent{EffectName});
    frame.Send(TalentUsedEvent{TalentsEnum::HealthRecoveryTalent,
                               static_cast<uint8_t>(hero->AgentController.controllerID)});
}

}  // namespace battle
