/*
 * Burns enemies around a flying ball. Both spheres call Start() on the first visit, scan on later
 * ones, and call End() on a hit that counts or on arrival. They share Burn(), which records whom
 * it hurts in damaged. That list prevents a second burn and also tells the scans what has been hit
 * so far.
 */
#include "battle/ai/spells/AI_FireSphere.h"

#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

// The base isn't built yet while its arguments are worked out, so the distance can't come from
// config().
FireSphereLeaf::FireSphereLeaf(GameFrame& gameFrame, const EntityRef& entityRef)
    : SpellEntityLeaf(gameFrame, entityRef,
                      gameFrame.GetConfig(entityRef)->GetFixedFloatValue(Parameter::fly_distance, 0)),
      damageRadius(config()->GetFixedFloatValue(Parameter::damage_radius, 1)) {
    // Replaces the spell damage that the base constructor read.
    damage = config()->GetDamage(0);
}

void FireSphereLeaf::Burn(FP reach, EnemyCondition condition) {
    const auto& enemies = gameFrame.SearchEntities(entityRef, AllegianceType::Enemy);
    for (int32_t i = 0; i < enemies.Count(); i++) {
        const EntityRef enemy = enemies[i];
        const GameEntity& unit = *gameFrame.GetGameEntity(enemy);
        if (unit.HealthComponent.IsDead() || damaged.Contains(enemy) || !condition(enemy) ||
            !IsWithin(unit, reach))
            continue;
        gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, enemy, damage, DamageType::Normal);
        damaged.Add(enemy);
    }
}

void FireSphereLeaf::State(base::Archive& ar) {
    SpellEntityLeaf::State(ar);
    ar(damaged);
}

void AI_FireSphere::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    // An enemy whose edge is within 1 sets the sphere off. It is then in damaged, so the wider
    // scan below burns only the others.
    const bool detonate = ScanTargets(1);
    if (!detonate && !HasArrived()) return;
    ScanTargets(damageRadius);
    End();
    if (!detonate) status = BTStatus::NODE_SUCCESS;
}

bool AI_FireSphere::ScanTargets(FP splashRange) {
    // Units that IsGoldStaff() accepts are neither burnt nor able to set off the sphere.
    Burn(splashRange,
         [&](const EntityRef& enemy) { return !HeroUtils::IsGoldStaff(*gameFrame.GetConfig(enemy)); });
    return damaged.Count() > 0;
}

AI_BossFireSphere::AI_BossFireSphere(GameFrame& gameFrame, const EntityRef& entityRef)
    : FireSphereLeaf(gameFrame, entityRef), targetStr(config()->GetStringValue(Parameter::target)) {}

void AI_BossFireSphere::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    if (!ScanTargets() && !HasArrived()) return;
    End();
    status = BTStatus::NODE_SUCCESS;
}

bool AI_BossFireSphere::ScanTargets() {
    Burn(damageRadius);
    // With no target set, the sphere burns on until it arrives.
    if (targetStr.empty()) return false;
    for (const EntityRef& unit : damaged) {
        const auto config = gameFrame.GetConfig(unit);
        if (config && config->GetGuid() == targetStr) return true;
    }
    return false;
}

}  // namespace battle
