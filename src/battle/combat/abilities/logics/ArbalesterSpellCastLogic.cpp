/*
 * Rates a cast by the one enemy that the scanner finds within the attack range and angle. The
 * constructor works out the damage of a whole cast in advance, and GetCoefficient() adjusts it to
 * the target's kind and effects. The derived values are saved, so a restored logic doesn't need
 * the config.
 */
#include "battle/combat/abilities/logics/ArbalesterSpellCastLogic.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/targeting/ArbalesterEnemyScanner.h"

namespace battle {

ArbalesterSpellCastLogic::ArbalesterSpellCastLogic(const EntityRef& hero, const EntityConfig& config,
                                                   AgentType side)
    : BaseSpellCastLogic(hero, side),
      attackDistance(config.GetAttackRangeFP()),
      angle(config.GetAttackAngleFP()) {
    const FP damage = config.GetSpellDamageFP(0);
    const FP rate = config.GetSpellAttackRate(0);
    // The sum for the whole spell, not per second. With damage 10, duration 128 and rate 32 it is
    // 10 * 4 = 40, and the bonus for a cold target is 10 * 2 / 2 = 10.
    dps = damage * (config.GetSpellDuration() / rate);
    dpsFreeze = damage * (64 / rate) / 2;
}

FP ArbalesterSpellCastLogic::GetCoefficient(GameFrame& frame) {
    const EntityRef target =
        ArbalesterEnemyScanner::ScanNearestAirEnemy(frame, entityRef, attackDistance, angle);
    const auto effects = frame.GetSystem<DamageEffectsSystem>();
    // A target in a bubble makes the cast worthless. No other enemy is tried instead.
    if (!target.IsValid() || effects->ContainsDamageEffect(target, EntityTypes::BubbleEffect)) return 0;
    const bool goldHero = HeroUtils::IsGoldHero(*frame.GetConfig(target));
    const bool cold = effects->ContainsDamageEffect(target, EntityTypes::ColdEffect);
    // With the values 40 and 10, a gold hero that is cold gives 40 * 3 + 10 = 130.
    return dps * (goldHero ? 3 : 1) + (cold ? dpsFreeze : FP::_0);
}

void ArbalesterSpellCastLogic::State(base::Archive& ar) {
    BaseSpellCastLogic::State(ar);
    ar(attackDistance, angle, dps, dpsFreeze);
}

}  // namespace battle
