/*
 * Decides in each step whether the squad marches, and writes that single decision into the
 * SquadMoving flag of its members. Heroes are scanned first, and the gold carrier only counts if
 * none of them has halted the squad. Distances start from SquadPlace(), so a unit that has strayed
 * from its place doesn't alter them.
 */
#include "battle/movement/MoveSquadSystem.h"

#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle {
namespace {

// The angle within which a hero sees a boss, in radians. Healers always use about 1 radian.
FP AngleOf(const EntityConfig& hero) {
    // The raw value is 102870 / 65536, about 1.57, and its sine is just under 1.
    return HeroUtils::IsHealer(hero) ? FPMath::Sin(FP::FromRaw(102870)) : hero.GetAttackAngleFP();
}

void Move(GameFrame& frame, const EntityRef& unit, bool march) {
    frame.GetGameEntity(unit)->SquadComponent.SquadMoving = march;
}

}  // namespace

FPVector2 SquadPlace(GameFrame& frame, const EntityRef& entityRef) {
    return frame.GetConfig(entityRef)->squadPosition + frame.SquadPosition().AsFPVector2();
}

void MoveSquadSystem::Simulate(GameFrame& frame) {
    bool march = true;
    // The loop ends at the first hero who sees a boss, since one is enough to halt everyone.
    for (int32_t i = 0; i < frame.Heroes.Count() && march; i++) march = !ScanBoss(frame, frame.Heroes[i]);
    // GoldHero stays set after the carrier's death, but GetConfig() then returns null.
    const EntityRef& carrier = frame.GoldHero;
    const auto config = frame.GetConfig(carrier);
    // The test of config must come first: ScanBoss() calls SquadPlace(), which dereferences the
    // carrier's config.
    if (march && config)
        march = !ScanBoss(frame, carrier, 1, config->GetAttackAngleFP()) || !CanStrikeBoss(frame);

    for (const EntityRef& hero : frame.Heroes) Move(frame, hero, march);
    for (const EntityRef& pet : frame.Pets) Move(frame, pet, march);
    if (config) Move(frame, carrier, march);
}

bool MoveSquadSystem::ScanBoss(GameFrame& frame, const EntityRef& hero) {
    if (frame.GetGameEntity(hero)->HealthComponent.IsDead()) return false;
    const EntityConfig& config = *frame.GetConfig(hero);
    // A melee hero halts the squad 1 short of its full range. With a range of 3 and a boss radius
    // of 1.5, that is 2 + 1.5 = 3.5 from the boss's centre. Other heroes halt it only 1 from the
    // boss's edge.
    const FP maxDistance = config.IsMelee() ? config.GetAttackRangeFP() - 1 : FP::_1;
    return ScanBoss(frame, hero, maxDistance, AngleOf(config));
}

// Uses the full attack range, unlike the scan of a single hero above, so it can be true although
// no hero has halted the squad.
bool MoveSquadSystem::CanStrikeBoss(GameFrame& frame) {
    for (const EntityRef& hero : frame.Heroes) {
        const EntityConfig& config = *frame.GetConfig(hero);
        if (!frame.GetGameEntity(hero)->HealthComponent.IsDead() &&
            ScanBoss(frame, hero, config.GetAttackRangeFP(), AngleOf(config)))
            return true;
    }
    return false;
}

bool MoveSquadSystem::ScanBoss(GameFrame& frame, const EntityRef& entityRef, FP maxDistance, FP angle) {
    const FPVector2 place = SquadPlace(frame, entityRef);
    for (const GameEntity& enemy : EnemiesOf(frame, entityRef)) {
        const auto config = frame.GetConfig(enemy.entity.entityRef);
        if (!config || !config->IsBoss()) continue;
        const FP reach = enemy.TransformComponent.Radius + maxDistance;
        // Comparing squares saves a square root, and gives the same answer as long as reach isn't
        // negative.
        if (FPVector2::DistanceSquared(place, enemy.GetPosition()) <= reach * reach &&
            SearchEnemyExtension::CheckSector(frame.GetGameEntity(entityRef)->TransformComponent,
                                              enemy.TransformComponent, angle)) {
            return true;
        }
    }
    return false;
}

}  // namespace battle
