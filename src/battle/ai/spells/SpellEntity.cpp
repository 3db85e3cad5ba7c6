/*
 * Runs spells that fly ahead, hit enemies on the way and die at the end. Start() sets the
 * destination and the running status, visits then look for enemies, and HasArrived() leads to
 * End(). SweepingSpellLeaf owns that loop for the wave and the wall, which fill in Reaches() and
 * Hit(). The vortex has its own loop, because it may hit an enemy again after a while. The hit
 * lists are part of the saved state, so a restored spell still knows whom it has hit.
 */
#include "battle/ai/spells/SpellEntity.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// How long an enemy stays cold in a duel, in steps.
constexpr int32_t coldTime = 64;
// An enemy at most this far behind the frost wall is still hit.
constexpr FP wallDepth = 3;

}  // namespace

SpellEntityLeaf::SpellEntityLeaf(GameFrame& gameFrame, const EntityRef& entityRef, FP distance)
    : BehaviourTreeNode(gameFrame, entityRef),
      damage(config()->GetSpellDamageFP(0)),
      distance(distance),
      isAirAttack(config()->IsAttackAir()),
      isGroundAttack(config()->IsAttackGround()) {}

bool SpellEntityLeaf::CanApplyDamage(const EntityRef& target) const {
    return gameFrame.GetGameEntity(target)->ParametersComponent.IsAir ? isAirAttack : isGroundAttack;
}

void SpellEntityLeaf::Start() {
    entity()->SetMoveTarget(entity()->GetPosition() + entity()->GetForward() * distance);
    status = BTStatus::NODE_RUNNING;
}

// Any halt counts as arrival, not just reaching the destination.
bool SpellEntityLeaf::HasArrived() const { return !entity()->MoveComponent.IsMoving; }

bool SpellEntityLeaf::IsWithin(const GameEntity& enemy, FP reach) const {
    // With a reach of 2 and a radius of 0.5, an enemy 2.5 away still counts.
    const FP distance = reach + enemy.TransformComponent.Radius;
    return FPVector2::DistanceSquared(entity()->GetPosition(), enemy.GetPosition()) <= distance * distance;
}

void SpellEntityLeaf::End() {
    gameFrame.GetSystem<BehaviourSystem>()->PushDeathAction(entityRef);
    entity()->HealthComponent.SetHealthToZero();
}

void SweepingSpellLeaf::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    const auto& enemies = gameFrame.SearchEntities(entityRef, AllegianceType::Enemy);
    for (int32_t i = 0; i < enemies.Count(); i++) {
        const EntityRef enemy = enemies[i];
        if (!CanApplyDamage(enemy) || damagedAgents.Contains(enemy) ||
            !Reaches(*gameFrame.GetGameEntity(enemy)))
            continue;
        Hit(enemy);
        // Marks the enemy even if Hit() sent no damage, so it isn't tried again on the next visit.
        damagedAgents.Add(enemy);
    }
    // Checked after the hits, so enemies at the place of arrival are hit too.
    if (!HasArrived()) return;
    damagedAgents.Clear();
    End();
}

void SweepingSpellLeaf::State(base::Archive& ar) {
    SpellEntityLeaf::State(ar);
    ar(damagedAgents);
}

AI_DamageWave::AI_DamageWave(GameFrame& gameFrame, const EntityRef& entityRef)
    : SweepingSpellLeaf(gameFrame, entityRef, gameFrame.GetConfig(entityRef)->GetAttackRangeFP()),
      width(config()->GetSpellWidthFP()) {
    // Heroes' waves have a spell damage. The spears and clubs of mobs only have an ordinary damage.
    damage = config()->GetSpellDamageFP(config()->GetDamage(0));
}

// width works as a reach to all sides of the middle, not as a full breadth.
bool AI_DamageWave::Reaches(const GameEntity& enemy) const { return IsWithin(enemy, width); }

void AI_DamageWave::Hit(const EntityRef& enemy) {
    gameFrame.GetSystem<DamageSystem>()->SendSpecialDamage(entityRef, enemy, damage);
}

AI_FireVortex::AI_FireVortex(GameFrame& gameFrame, const EntityRef& entityRef)
    : SpellEntityLeaf(gameFrame, entityRef, gameFrame.GetConfig(entityRef)->GetSpellDistance()),
      radius(config()->GetSpellRadiusFP(0)),
      speed(config()->GetMoveSpeed(0)),
      timeStep(config()->GetSpellPeriodInFrames()) {}

void AI_FireVortex::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
        gameFrame.Send(entityRef, StartVortexEvent{});
    }
    // There is no return after Start(), so the vortex can burn on its very first visit.
    if (status != BTStatus::NODE_RUNNING) return;
    // Has to come before ApplyDamage(), or an enemy whose wait ends now would burn a step late.
    Release();
    ApplyDamage();
    if (!HasArrived()) return;
    gameFrame.Send(entityRef, EndVortexEvent{speed.AsFloat()});
    End();
}

void AI_FireVortex::Release() {
    // A hit in frame 100 with a timeStep of 10 is forgotten in frame 110.
    entityTimes.RemoveAll([&](const Hit& hit) { return hit.frame + timeStep <= FrameCount; });
}

bool AI_FireVortex::IsHit(const EntityRef& enemy) const {
    for (int32_t i = 0; i < entityTimes.Count(); i++) {
        if (entityTimes[i].entityRef == enemy) return true;
    }
    return false;
}

void AI_FireVortex::ApplyDamage() {
    const auto& enemies = gameFrame.SearchEntities(entityRef, AllegianceType::Enemy);
    for (int32_t i = 0; i < enemies.Count(); i++) {
        const EntityRef enemy = enemies[i];
        if (!CanApplyDamage(enemy) || IsHit(enemy) || !IsWithin(*gameFrame.GetGameEntity(enemy), radius)) {
            continue;
        }
        gameFrame.GetSystem<DamageSystem>()->SendSpecialDamage(entityRef, enemy, damage);
        // The entry stays when the enemy leaves, so stepping out and back in doesn't bring the
        // next burn forward.
        entityTimes.Add({enemy, FrameCount});
    }
}

void AI_FireVortex::State(base::Archive& ar) {
    SpellEntityLeaf::State(ar);
    ar(entityTimes);
}

// An AbilityPower of 150 gives a multiplier of 1.5.
AI_FrostWall::AI_FrostWall(GameFrame& gameFrame, const EntityRef& entityRef)
    : SweepingSpellLeaf(gameFrame, entityRef, gameFrame.GetConfig(entityRef)->GetSpellDistance()),
      width(config()->GetSpellRangeFP()),
      frostDamage(config()->GetFixedFloatValue(Parameter::frost_damage, 0)),
      damageMultiplier(FP(config()->AbilityPower) / FP::_100) {}

void AI_FrostWall::Hit(const EntityRef& enemy) {
    const EntityRef freezing = CreateFreezing(enemy);
    // Without a valid effect there is no damage either.
    if (!freezing.IsValid()) return;
    gameFrame.GetSystem<DamageSystem>()->SendSpecialDamage(entityRef, enemy, damage, freezing);
}

bool AI_FrostWall::Reaches(const GameEntity& enemy) const {
    if (enemy.HealthComponent.IsDead()) return false;
    const FPVector2 wall = entity()->GetPosition();
    const FPVector2 place = enemy.GetPosition();
    const FP size = enemy.TransformComponent.Radius;
    // The middle and both edges are tested. With the wall at X 0 and a width of 2, an enemy at 2.4
    // with a radius of 0.5 is caught by its edge at 1.9.
    const auto isInPlace = [&](FP x) { return x >= wall.X - width && x <= wall.X + width; };
    // Depth is the difference in distance from Y 0, so it works on both sides of it. A wall at -10
    // is 2 past an enemy at -8 and hits it. An enemy at -11 gives -1 and isn't reached yet, and
    // one at -6 gives 4, which is too far behind.
    const FP passed = FPMath::Abs(wall.Y) - FPMath::Abs(place.Y);
    return (isInPlace(place.X) || isInPlace(place.X - size) || isInPlace(place.X + size)) && passed >= 0 &&
           passed <= wallDepth;
}

EntityRef AI_FrostWall::CreateFreezing(const EntityRef& enemy) {
    using namespace EffectsExtension;
    // In a duel the enemy only gets cold, and frostDamage and damageMultiplier aren't used.
    if (gameFrame.IsPvp) return RefOf(CreateColdEffect(gameFrame, enemy, coldTime));
    return RefOf(CreateHeroFreezingEffect(gameFrame, enemy, frostDamage, damageMultiplier, true));
}

}  // namespace battle
