/*
 * Multiplies the amounts of a hit when its target is a gold hero, and leaves hits on other units
 * alone.
 */
#include "battle/combat/effects/GoldHeroAttackEffect.h"

#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<GoldHeroAttackEffect> EffectsExtension::CreateGoldHeroAttackEffect(GameFrame& frame,
                                                                       FP damageMultiplayer) {
    const auto effect = frame.CreateEffect<GoldHeroAttackEffect>();
    if (effect) effect->damageMultiplayer = damageMultiplayer;
    return effect;
}

void GoldHeroAttackEffect::PassSendDamage(GameFrame& frame, DamageBlock& block) {
    const auto target = frame.GetConfig(block.targetRef);
    // A target without a config counts as no gold hero.
    if (!target || !HeroUtils::IsGoldHero(*target)) return;
    // The factor replaces the amount instead of adding to it: 1.5 turns 20 into 30.
    block.ChangeDamage([&](const Damage& hit) { return hit.damage * damageMultiplayer; });
}

}  // namespace battle
