/*
 * Rates a cast by the enemies within the spell's range. Each one adds the damage of the whole
 * spell, and each cold one a bonus on top. Both values are worked out once in the constructor and
 * then saved with the range.
 */
#include "battle/combat/abilities/logics/KnightSpellCastLogic.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

KnightSpellCastLogic::KnightSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side)
    : BaseSpellCastLogic(hero, side), scanDistance(config.GetSpellRangeFP()) {
    const FP damage = config.GetSpellDamageFP(0);
    const FP period = config.GetSpellPeriod();
    // With damage 6, duration 96 and period 16 this is 6 * 6 = 36 for each enemy, and the bonus is
    // 6 * 4 / 2 = 12.
    dps = damage * (config.GetSpellDuration() / period);
    dpsFreeze = damage * (64 / period) / 2;
}

FP KnightSpellCastLogic::GetCoefficient(GameFrame& frame) {
    const auto targets =
        SearchEnemyExtension::ScanSeveralEnemiesByDistance(frame, entityRef, scanDistance, 0, true);
    const auto effects = frame.GetSystem<DamageEffectsSystem>();
    int32_t cold = 0;
    for (int32_t i = 0; i < targets.Count; i++)
        cold += effects->ContainsDamageEffect(targets.Get(i), EntityTypes::ColdEffect);
    // Three enemies, one of them cold, give 36 * 3 + 12 = 120 with the values above. Without
    // enemies the result is 0.
    return dps * targets.Count + dpsFreeze * cold;
}

void KnightSpellCastLogic::State(base::Archive& ar) {
    BaseSpellCastLogic::State(ar);
    ar(scanDistance, dps, dpsFreeze);
}

}  // namespace battle
