#pragma once

#include "base/FunctionRef.h"
#include "battle/world/GameFrame.h"

namespace battle {

// What a search found, in the order of the battle's units. It lies in place: searching allocates nothing.
using TargetList = base::FixedArray<EntityRef, EntityMaxCount>;

using EnemyCondition = base::FunctionRef<bool(const EntityRef&)>;
inline constexpr auto AnyEnemy = [](const EntityRef&) { return true; };

// How a unit finds its enemies, by the places that the step began with. Some distances are measured in space
// and some on the ground, and some areas end just before their bound: each is as its callers need it.
namespace SearchEnemyExtension {

// These respect what the unit can hit, in the air and on the ground, and count from the target's edge. The
// delay widens the reach by what the units move until the attack lands.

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

// These take every attackable enemy, whatever its kind, by the distance to its middle.

TargetList ScanTargetsByDistanceAndSector(GameFrame& frame, const EntityRef& entityRef, FP distance,
                                          FP angle);
TargetList ScanEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance);
// Around a point on the ground.
TargetList ScanEnemiesByDistance(GameFrame& frame, const EntityRef& entityRef, const FPVector2& position,
                                 FP attackDistance);
TargetList ScanEnemy(GameFrame& frame, const EntityRef& entityRef, const FPVector2& position, FP radius);
// The nearest enemy, but none while one is too close.
EntityRef ScanEnemy(GameFrame& frame, const EntityRef& entityRef, FP minSearchRadius, FP maxSearchRadius,
                    EnemyCondition condition = AnyEnemy);

// The enemy that a rogue leaps at: the healthiest, or the healthiest of those that matter most.
EntityRef RogueSpellScan(GameFrame& frame, const EntityRef& entityRef, FP distance);

// These look for the gold carrier of the player's side, whatever side the unit is on.

EntityRef ScanGoldRunner(GameFrame& frame, const EntityRef& entityRef, FP distance);
EntityRef ScanGoldRunnerDistanceAndSector(GameFrame& frame, const EntityRef& entityRef, FP distance,
                                          FP angle);
// Whether the unit can hit it.
bool ScanGoldRunnerByDistance(GameFrame& frame, const EntityRef& entityRef, FP attackDistance);

// Whether the target lies within an angle on either side of where the source looks.
bool CheckSector(const TransformComponent& source, const TransformComponent& target, FP angle);
// The same for an offset at its full length: less than 0.99 behind counts as not behind.
bool CheckSector(const FPVector3& direction, const FPVector3& directionToEnemy, FP angle);

inline bool CanAttackTargetable(const GameEntity& target, bool includeNonTargetable) {
    return includeNonTargetable || target.ParametersComponent.IsTargetable;
}
// Whether the target flies and air can be attacked, or stands and the ground can.
inline bool CanApplyDamage(const GameEntity& target, bool isAirAttack, bool isAttackGround) {
    return target.ParametersComponent.IsAir ? isAirAttack : isAttackGround;
}
bool CanApplyDamage(GameFrame& frame, const EntityRef& entityRef, const EntityRef& targetRef);

// Both take the bound squared.
bool CheckDistanceWithEnemyRadius(GameFrame& frame, const EntityRef& sourceRef, const EntityRef& targetRef,
                                  FP fastDistance);
bool CheckDistance(const FPVector2& sourcePosition, const FPVector2& targetPosition, FP fastDistance);
// Whether two circles touch.
bool CheckIntersect(const FPVector2& position1, FP c1rad, const FPVector2& position2, FP c2rad);
// Whether the target has got past the gold carrier of the unit's side, or past the unit when there is none.
bool CheckGoldRunnerBack(const EntityRef& entityRef, const EntityRef& targetRef, GameFrame& frame);

}  // namespace SearchEnemyExtension
}  // namespace battle
