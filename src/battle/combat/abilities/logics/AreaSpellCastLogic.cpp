/*
 * Rates a spell by the number of enemies in a rectangle ahead of the hero, times a fixed value for
 * each. The base class does the scan, and the subclasses mainly set the size of the rectangle, its
 * start and the value per enemy from the config. They add no fields of their own, so the State()
 * of the base class covers them all.
 */
#include "battle/combat/abilities/logics/AreaSpellCastLogic.h"

#include <algorithm>

#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle {

// Leaves the size, the shift and the value per enemy at their defaults. Each subclass has to set
// them, or GetCoefficient() has nothing to measure.
AreaSpellCastLogic::AreaSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side)
    : BaseSpellCastLogic(hero, side),
      isAirAttack(config.IsAttackAir()),
      isGroundAttack(config.IsAttackGround()),
      direction(MarchDirection(side)) {}

FP AreaSpellCastLogic::GetCoefficient(GameFrame& frame) {
    const FPVector3 start =
        frame.GetGameEntity(entityRef)->TransformComponent.position + direction * distanceShift;
    return dps * ScanTargets(frame, GetArea(start.AsFPVector2(), halfW, distance));
}

int32_t AreaSpellCastLogic::ScanTargets(GameFrame& frame, const math::Area& area) const {
    int32_t targets = 0;
    for (const GameEntity& enemy : EnemiesOf(frame, entityRef)) {
        // CanApplyDamage() is virtual, so a subclass can narrow down what counts as a target.
        if (CanApplyDamage(enemy) && IsInArea(area, enemy.GetPosition())) targets++;
    }
    return targets;
}

bool AreaSpellCastLogic::CanApplyDamage(const GameEntity& target) const {
    return SearchEnemyExtension::CanApplyDamage(target, isAirAttack, isGroundAttack);
}

math::Area AreaSpellCastLogic::GetArea(const FPVector2& position, FP w, FP h) const {
    // The player's side looks towards greater Y, the other side towards smaller Y. From (2, 10)
    // with w = 3 and h = 8, the player gets the corners (-1, 18) and (5, 10), and the enemy (-1,
    // 10) and (5, 2).
    const FP end = id == AgentType::Player ? position.Y + h : position.Y - h;
    // The larger Y has to go first for both sides, because IsInArea() relies on that order.
    return {position.X - w, std::max(position.Y, end), position.X + w, std::min(position.Y, end)};
}

bool AreaSpellCastLogic::IsInArea(const math::Area& area, const FPVector2& position) {
    return area.Corner1.X <= position.X && position.X <= area.Corner2.X && area.Corner2.Y <= position.Y &&
           position.Y <= area.Corner1.Y;
}

void AreaSpellCastLogic::State(base::Archive& ar) {
    BaseSpellCastLogic::State(ar);
    ar(isAirAttack, isGroundAttack, halfW, distanceShift, dps, distance, direction);
}

ArcherAxemanSpellCastLogic::ArcherAxemanSpellCastLogic(const EntityRef& hero, const EntityConfig& config,
                                                       AgentType side)
    : AreaSpellCastLogic(hero, config, side) {
    halfW = config.GetSpellWidthFP();
    distanceShift = config.GetFixedFloatValue(Parameter::spell_start_shift, 0);
    // The fixed 3 is added for each enemy hit: with damage 20, two enemies give 23 * 2 = 46.
    dps = config.GetSpellDamageFP(0) + 3;
    // An axeman's rectangle is 4 longer than the configured range.
    distance = config.GetSpellRangeFP() + (HeroUtils::IsAxeman(config) ? 4 : 0);
}

FireMageSpellCastLogic::FireMageSpellCastLogic(const EntityRef& hero, const EntityConfig& config,
                                               AgentType side)
    : AreaSpellCastLogic(hero, config, side) {
    halfW = config.GetSpellRadiusFP(0);
    distanceShift = config.GetFixedFloatValue(Parameter::special_attack_start_distance, 0);
    // Each enemy counts as three times the configured damage.
    dps = config.GetSpellDamageFP(0) * 3;
    distance = config.GetSpellDistance();
}

FrostMageSpellCastLogic::FrostMageSpellCastLogic(const EntityRef& hero, const EntityConfig& config,
                                                 AgentType side)
    : AreaSpellCastLogic(hero, config, side) {
    // Here the spell range sets the reach to either side, and the spell distance sets the length
    // ahead.
    halfW = config.GetSpellRangeFP();
    distanceShift = config.GetFixedFloatValue(Parameter::special_attack_start_distance, 0);
    dps = config.GetSpellDamageFP(0) * 3;
    distance = config.GetSpellDistance();
}

bool FrostMageSpellCastLogic::CanApplyDamage(const GameEntity& target) const {
    // Applies to ScanTargets() and so to GetCoefficient() too.
    return !target.HealthComponent.IsDead() && AreaSpellCastLogic::CanApplyDamage(target);
}

}  // namespace battle
