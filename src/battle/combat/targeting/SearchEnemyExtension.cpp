/*
 * Finds the enemies that a unit can reach and returns the nearest, the one with the most health, a
 * list, or just a yes or no. Many of the searches filter EnemiesOf through an Attack, which brings
 * its own rules for reach and for what can be hit; others compare bare distances. The gold runner
 * searches skip the list and look at frame.GoldHero directly. Some limits are passed plain and
 * some already squared, and the edge of the range counts in some checks but not in others, so they
 * can't be swapped freely.
 */
#include "battle/combat/targeting/SearchEnemyExtension.h"

#include <algorithm>

#include "battle/combat/targeting/Attack.h"
#include "battle/combat/targeting/Sector.h"
#include "battle/combat/targeting/UnitsOf.h"

namespace battle::SearchEnemyExtension {
namespace {

const TransformComponent& TransformOf(GameFrame& frame, const EntityRef& unit) {
    return frame.GetGameEntity(unit)->TransformComponent;
}

// Goes through the enemies in the order of EnemiesOf and collects all that pass, where Nearest
// would keep just one.
template <class Condition>
TargetList AllEnemies(GameFrame& frame, const EntityRef& unit, Condition condition) {
    TargetList found;
    for (const GameEntity& enemy : EnemiesOf(frame, unit)) {
        if (condition(enemy)) found.Add(enemy.entity.entityRef);
    }
    return found;
}

// The unit with the most health. Units of high priority come before all others.
EntityRef GetFatTarget(GameFrame& frame, const TargetList& agents) {
    EntityRef fattest;
    FP best = FP::MinValue;
    bool priority = false;
    for (const EntityRef& agent : agents) {
        const bool prior = frame.GetConfig(agent)->HighPriorityTarget();
        const FP health = frame.GetGameEntity(agent)->HealthComponent.healthAmount;
        // At equal priority more health wins; otherwise only a unit of high priority can take
        // over. A priority unit with 50 health replaces a normal one with 900, and a normal one
        // with 2000 can't win the place back. Equal health keeps the earlier unit.
        const bool better = prior == priority ? health > best : prior;
        if (!better) continue;
        fattest = agent;
        // This may lower best, for instance from 900 to 50, so that further priority units are
        // measured against the new holder and not against the normal unit it replaced.
        best = health;
        priority = prior;
    }
    return fattest;
}

}  // namespace

EntityRef ScanByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance,
                         FP attackDelayInFrames) {
    // Built once for the whole search, since the attacker's place, movement and abilities are the
    // same for each enemy.
    const Attack attack(frame, entityRef, attackDistance, attackDelayInFrames);
    return Nearest(EnemiesOf(frame, entityRef), TransformOf(frame, entityRef).position,
                   [&](const GameEntity& enemy, FP) { return attack.Hits(enemy); });
}

bool ScanByDistanceCondition(GameFrame& frame, const EntityRef& entityRef, FP attackDistance,
                             FP attackDelayInFrames) {
    const Attack attack(frame, entityRef, attackDistance, attackDelayInFrames);
    // Stops at the first enemy that can be hit, so it does less work than ScanByDistance with a
    // delay when the target itself doesn't matter.
    return std::ranges::any_of(EnemiesOf(frame, entityRef),
                               [&](const GameEntity& enemy) { return attack.Hits(enemy); });
}

bool ScanByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance) {
    // A delay of 0 makes Attack leave out the allowance for movement.
    return ScanByDistanceCondition(frame, entityRef, attackDistance, 0);
}

TargetList ScanSeveralEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance,
                                        FP attackDelayInFrames, bool includeNonTargetable) {
    // The flag reaches only the targetable check in Hits; the air, ground and range rules still
    // apply.
    const Attack attack(frame, entityRef, attackDistance, attackDelayInFrames, includeNonTargetable);
    return AllEnemies(frame, entityRef, [&](const GameEntity& enemy) { return attack.Hits(enemy); });
}

TargetList ScanSeveralEnemiesByDistanceAndSector(GameFrame& frame, const EntityRef& entityRef,
                                                 FP attackDistance, FP attackDelayInFrames, FP angle,
                                                 bool includeNonTargetable) {
    const Attack attack(frame, entityRef, attackDistance, attackDelayInFrames, includeNonTargetable);
    const ViewSector sector(TransformOf(frame, entityRef), angle);
    return AllEnemies(frame, entityRef, [&](const GameEntity& enemy) {
        return attack.Hits(enemy) && sector.Contains(enemy.TransformComponent);
    });
}

TargetList ScanTargetsByDistanceAndSector(GameFrame& frame, const EntityRef& entityRef, FP distance,
                                          FP angle) {
    const TransformComponent& source = TransformOf(frame, entityRef);
    const ViewSector sector(source, angle);
    return AllEnemies(frame, entityRef, [&](const GameEntity& enemy) {
        // No Attack is involved, so neither the enemy's radius nor the air and ground rules count.
        // CheckDistance is strict: an enemy exactly at the distance is left out.
        return CheckDistance(source.position.AsFPVector2(), enemy.GetPosition(), distance * distance) &&
               sector.Contains(enemy.TransformComponent);
    });
}

TargetList ScanEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance) {
    const FPVector3& position = TransformOf(frame, entityRef).position;
    return AllEnemies(frame, entityRef, [&](const GameEntity& enemy) {
        // Measures in three dimensions and includes the edge. The overload with a position ignores
        // height.
        return FPVector3::DistanceSquared(position, enemy.TransformComponent.position) <=
               attackDistance * attackDistance;
    });
}

// The unit only decides whose enemies are searched. The circle lies around the given position,
// which may be far from the unit.
TargetList ScanEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, const FPVector2& position,
                                 FP attackDistance) {
    return AllEnemies(frame, entityRef, [&](const GameEntity& enemy) {
        return FPVector2::DistanceSquared(position, enemy.GetPosition()) <= attackDistance * attackDistance;
    });
}

TargetList ScanEnemy(GameFrame& frame, const EntityRef& entityRef, const FPVector2& position, FP radius) {
    return ScanEnemiesByDistance(frame, entityRef, position, radius);
}

EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP minSearchRadius, FP maxSearchRadius,
                    EnemyCondition condition) {
    const FPVector3& position = TransformOf(frame, entityRef).position;
    // The condition takes part in the choice, but the radii judge only the enemy chosen. With
    // radii 3 and 10, an enemy at 2 gives an empty result even if another stands at 5.
    const EntityRef nearest =
        Nearest(EnemiesOf(frame, entityRef), position,
                [&](const GameEntity& enemy, FP) { return condition(enemy.entity.entityRef); });
    if (!nearest.IsValid()) return {};
    const FP distance = FPVector3::DistanceSquared(position, TransformOf(frame, nearest).position);
    // The inner edge is out and the outer one is in: radii 3 and 10 accept squared distances above
    // 9 and up to 100.
    const bool inside =
        distance > minSearchRadius * minSearchRadius && distance <= maxSearchRadius * maxSearchRadius;
    return inside ? nearest : EntityRef();
}

EntityRef RogueSpellScan(GameFrame& frame, const EntityRef& entityRef, FP distance) {
    const FPVector3& position = TransformOf(frame, entityRef).position;
    // An enemy must pass every test before health and priority are compared, so a strong unit that
    // can't be hit doesn't hide a weaker one that can.
    const auto isPrey = [&](const GameEntity& enemy) {
        const EntityRef& enemyRef = enemy.entity.entityRef;
        return FPVector3::DistanceSquared(position, enemy.TransformComponent.position) <=
                   distance * distance &&
               CanAttackTargetable(enemy, false) && enemy.IsAttackable() &&
               CanApplyDamage(frame, entityRef, enemyRef) && !CheckGoldRunnerBack(entityRef, enemyRef, frame);
    };
    return GetFatTarget(frame, AllEnemies(frame, entityRef, isPrey));
}

EntityRef ScanGoldRunner(GameFrame& frame, const EntityRef& entityRef, FP distance) {
    const EntityRef& runner = frame.GoldHero;
    // IsValid has to come first: with no gold hero set, no position is looked up and the result is
    // an empty ref. The unit's side isn't compared with the runner's.
    const bool near =
        runner.IsValid() && CheckDistance(frame.GetGameEntity(entityRef)->GetPosition(),
                                          frame.GetGameEntity(runner)->GetPosition(), distance * distance);
    return near ? runner : EntityRef();
}

EntityRef ScanGoldRunnerDistanceAndSector(GameFrame& frame, const EntityRef& entityRef, FP distance,
                                          FP angle) {
    const EntityRef runner = ScanGoldRunner(frame, entityRef, distance);
    // An empty runner ends the test before its transform is read.
    const bool inside =
        runner.IsValid() && CheckSector(TransformOf(frame, entityRef), TransformOf(frame, runner), angle);
    return inside ? runner : EntityRef();
}

bool ScanGoldRunnerByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance) {
    // Hits adds the runner's radius, includes the edge and applies the attack rules, so the answer
    // can differ from ScanGoldRunner at the same distance.
    return frame.GoldHero.IsValid() &&
           Attack(frame, entityRef, attackDistance, 0).Hits(*frame.GetGameEntity(frame.GoldHero));
}

bool CheckSector(const TransformComponent& source, const TransformComponent& target, FP angle) {
    return ViewSector(source, angle).Contains(target);
}

bool CheckSector(const FPVector3& direction, const FPVector3& directionToEnemy, FP angle) {
    // The second vector is the offset from the source to the enemy, not the enemy's position.
    return Sector(direction, angle).Contains(directionToEnemy);
}

bool CanApplyDamage(GameFrame& frame, const EntityRef& entityRef, const EntityRef& targetRef) {
    const auto config = frame.GetConfig(entityRef);
    // The attacker's config says whether it can strike air or ground; the target is judged against
    // both.
    return CanApplyDamage(*frame.GetGameEntity(targetRef), config->IsAttackAir(), config->IsAttackGround());
}

// Compares the centres with a limit that is already squared, so a range of 5 is passed as 25. No
// radius enters the comparison.
bool CheckDistanceWithEnemyRadius(GameFrame& frame, const EntityRef& sourceRef, const EntityRef& targetRef,
                                  FP fastDistance) {
    return FPVector3::DistanceSquared(TransformOf(frame, sourceRef).position,
                                      TransformOf(frame, targetRef).position) < fastDistance;
}

bool CheckDistance(const FPVector2& sourcePosition, const FPVector2& targetPosition, FP fastDistance) {
    // The limit is squared beforehand, and reaching it exactly is not enough: with 25, a target 5
    // away fails.
    return FPVector2::DistanceSquared(sourcePosition, targetPosition) < fastDistance;
}

bool CheckIntersect(const FPVector2& position1, FP c1rad, const FPVector2& position2, FP c2rad) {
    // Circles that just touch count as meeting: radii 2 and 3 with centres 5 apart compare 25 with
    // 25.
    return FPVector2::DistanceSquared(position1, position2) <= (c1rad + c2rad) * (c1rad + c2rad);
}

// Tells whether a target lies behind a line across the field. With the line at Z 10, a target at 8
// is behind for the player's side and one at 12 is behind for the others. A target exactly on the
// line is never behind.
bool CheckGoldRunnerBack(const EntityRef& entityRef, const EntityRef& targetRef, GameFrame& frame) {
    const auto unit = frame.GetGameEntity(entityRef);
    const AgentType side = unit->AgentController.controllerID;
    const auto runner = frame.GetGoldHero(static_cast<uint8_t>(side));
    // The gold hero found for the unit's side sets the line; without one, the unit's own position
    // does.
    const FP line = (runner ? runner : unit)->TransformComponent.position.Z;
    const FP target = TransformOf(frame, targetRef).position.Z;
    // The player's side marches up, every other one down.
    return side == AgentType::Player ? target < line : target > line;
}

}  // namespace battle::SearchEnemyExtension
