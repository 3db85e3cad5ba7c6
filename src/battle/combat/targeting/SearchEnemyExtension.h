#pragma once

#include "base/FunctionRef.h"
#include "battle/world/GameFrame.h"

namespace battle {

// The result of a search, in the order of the battle's units. A fixed array, so that nothing is allocated.
using TargetList = base::FixedArray<EntityRef, EntityMaxCount>;

using EnemyCondition = base::FunctionRef<bool(const EntityRef&)>;
inline constexpr auto AnyEnemy = [](const EntityRef&) { return true; };

// Searches for a unit's enemies, at their positions at the start of the step. The functions differ in whether
// distances include the height, and whether a unit exactly at the limit is found.
namespace SearchEnemyExtension {

// These functions check whether the unit can hit flying or standing targets, and measure to the target's
// edge. The delay widens the reach by how far the units move until the attack lands.

// The nearest enemy in reach.
EntityRef ScanByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance,
                         FP attackDelayInFrames);
// Whether any enemy is in reach.
bool ScanByDistanceCondition(GameFrame& frame, const EntityRef& entityRef, FP attackDistance,
                             FP attackDelayInFrames);
bool ScanByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance);
// All enemies in reach.
TargetList ScanSeveralEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance,
                                        FP attackDelayInFrames, bool includeNonTargetable);
TargetList ScanSeveralEnemiesByDistanceAndSector(GameFrame& frame, const EntityRef& entityRef,
                                                 FP attackDistance, FP attackDelayInFrames, FP angle,
                                                 bool includeNonTargetable);

// These functions find every attackable enemy, flying or not, and measure to its middle.

TargetList ScanTargetsByDistanceAndSector(GameFrame& frame, const EntityRef& entityRef, FP distance,
                                          FP angle);
TargetList ScanEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance);
// These two search around a point on the ground.
TargetList ScanEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, const FPVector2& position,
                                 FP attackDistance);
TargetList ScanEnemy(GameFrame& frame, const EntityRef& entityRef, const FPVector2& position, FP radius);
// The nearest enemy, if it is between the two radii.
EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP minSearchRadius, FP maxSearchRadius,
                    EnemyCondition condition = AnyEnemy);

// The next victim of a rogue's spell: the enemy with the most health, first among those of high priority.
EntityRef RogueSpellScan(GameFrame& frame, const EntityRef& entityRef, FP distance);

// These functions look for the player's gold runner, whatever side the unit is on.

EntityRef ScanGoldRunner(GameFrame& frame, const EntityRef& entityRef, FP distance);
EntityRef ScanGoldRunnerDistanceAndSector(GameFrame& frame, const EntityRef& entityRef, FP distance,
                                          FP angle);
// Whether the unit can hit the gold runner.
bool ScanGoldRunnerByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance);

// Whether the target is within "angle" of the source's line of sight, on either side.
bool CheckSector(const TransformComponent& source, const TransformComponent& target, FP angle);
// Whether directionToEnemy is within "angle" of "direction". Always false for an enemy 0.99 or more behind.
bool CheckSector(const FPVector3& direction, const FPVector3& directionToEnemy, FP angle);

inline bool CanAttackTargetable(const GameEntity& target, bool includeNonTargetable) {
    return includeNonTargetable || target.ParametersComponent.IsTargetable;
}
// Whether an attack can hit the target: isAirAttack decides for flying targets, isAttackGround for others.
inline bool CanApplyDamage(const GameEntity& target, bool isAirAttack, bool isAttackGround) {
    return target.ParametersComponent.IsAir ? isAirAttack : isAttackGround;
}
bool CanApplyDamage(GameFrame& frame, const EntityRef& entityRef, const EntityRef& targetRef);

// These two take the squared distance.
bool CheckDistanceWithEnemyRadius(GameFrame& frame, const EntityRef& sourceRef, const EntityRef& targetRef,
                                  FP fastDistance);
bool CheckDistance(const FPVector2& sourcePosition, const FPVector2& targetPosition, FP fastDistance);
// Whether two circles touch.
bool CheckIntersect(const FPVector2& position1, FP c1rad, const FPVector2& position2, FP c2rad);
// Whether the target is behind the gold carrier of the unit's side, or behind the unit if there is none.
bool CheckGoldRunnerBack(const EntityRef& entityRef, const EntityRef& targetRef, GameFrame& frame);

}  // namespace SearchEnemyExtension
}  // namespace battle
