/*
 * Rates a cast by playing its strikes through on a list of enemies and their health. Each call of
 * GetCoefficient() refills the list with RogueSpellScan(), then lets GetFatTarget() choose and
 * weaken one enemy per strike. The real enemies aren't touched. The list is only valid during that
 * call, so it isn't saved.
 */
#include "battle/combat/abilities/logics/RogueSpellCastLogic.h"

#include <algorithm>

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle {

RogueSpellCastLogic::RogueSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side)
    : BaseSpellCastLogic(hero, side),
      targetCount(std::clamp(config.GetTargetCount(4), 0, EntityMaxCount)),
      scanRadius(config.GetSpellRangeFP()),
      damage(config.GetSpellDamageFP(0)) {}

FP RogueSpellCastLogic::GetCoefficient(GameFrame& frame) {
    RogueSpellScan(frame);
    // GetFatTarget() needs at least one entry.
    if (entities.Count() == 0) return 0;

    const auto effects = frame.GetSystem<DamageEffectsSystem>();
    int32_t cold = 0;
    bool goldHero = false;
    for (int32_t i = 0; i < targetCount; i++) {
        const EntityRef target = GetFatTarget();
        // One strike on a bubble is enough to make the whole cast worthless.
        if (effects->ContainsDamageEffect(target, EntityTypes::BubbleEffect)) return 0;
        // Counts strikes, not enemies: a cold enemy that is hit three times adds three.
        cold += effects->ContainsDamageEffect(target, EntityTypes::ColdEffect);
        goldHero |= HeroUtils::IsGoldHero(*frame.GetConfig(target));
    }
    // A gold hero among the targets adds one extra strike's damage, however often it is hit. With
    // damage 30, four strikes, three of them on a cold enemy, and no gold hero, this is 30 * 4 +
    // 15 * 3 = 165.
    return damage * (targetCount + goldHero) + damage / 2 * cold;
}

void RogueSpellCastLogic::RogueSpellScan(GameFrame& frame) {
    entities.FastClear();
    for (const GameEntity& enemy : EnemiesOf(frame, entityRef)) {
        if (CanReach(frame, enemy))
            entities.Add({enemy.entity.entityRef, enemy.HealthComponent.healthAmount});
    }
}

bool RogueSpellCastLogic::CanReach(GameFrame& frame, const GameEntity& enemy) const {
    const EntityRef& enemyRef = enemy.entity.entityRef;
    const FP distance = FPVector3::DistanceSquared(
        frame.GetGameEntity(entityRef)->TransformComponent.position, enemy.TransformComponent.position);
    // Both distances are squared, and an enemy exactly at the radius is still in reach.
    return enemy.ParametersComponent.IsTargetable && enemy.IsAttackable() &&
           distance <= scanRadius * scanRadius &&
           SearchEnemyExtension::CanApplyDamage(frame, entityRef, enemyRef) &&
           !SearchEnemyExtension::CheckGoldRunnerBack(entityRef, enemyRef, frame);
}

EntityRef RogueSpellCastLogic::GetFatTarget() {
    Target* const first = &entities[0];
    Target& target = *std::max_element(first, first + entities.Count(),
                                       [](const Target& a, const Target& b) { return a.health < b.health; });
    // With damage 30 and enemies at 100 and 50, the first falls to 70 and 40, then the second to
    // 20, then the first to 10. Health stops at 0, and such an enemy stays in the list, so further
    // strikes still find a target.
    target.health = std::max(target.health - damage, FP::_0);
    return target.entityRef;
}

void RogueSpellCastLogic::State(base::Archive& ar) {
    BaseSpellCastLogic::State(ar);
    ar(targetCount, scanRadius, damage);
    // The same range that the constructor enforces. The count is the number of rounds in
    // GetCoefficient(), so a bad snapshot must not set it freely.
    ar.Require(targetCount >= 0 && targetCount <= EntityMaxCount,
               "A rogue's spell has more targets than there can be units");
}

}  // namespace battle
