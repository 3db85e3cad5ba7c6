/*
 * Works out how far units move until an attack lands, which widens the reach against moving
 * targets.
 */
#include "battle/combat/targeting/Attack.h"

namespace battle {
namespace {

FPVector3 WayOf(const GameEntity& unit, FP seconds) {
    return unit.TransformComponent.Forward() * unit.MoveComponent.CurrentSpeed() * seconds;
}

}  // namespace

// Members are initialized in the order of their declaration, and way needs seconds, so seconds
// must stay declared before way.
Attack::Attack(GameFrame& frame, const EntityRef& unit, FP distance, FP delayInFrames,
               bool includeNonTargetable)
    : position(frame.GetGameEntity(unit)->TransformComponent.position),
      distance(distance),
      seconds(RealSeconds(delayInFrames)),
      way(WayOf(*frame.GetGameEntity(unit), seconds)),
      isAirAttack(frame.GetConfig(unit)->IsAttackAir()),
      isAttackGround(frame.GetConfig(unit)->IsAttackGround()),
      includeNonTargetable(includeNonTargetable) {}

// Two units that approach head-on at speeds 2 and 3 get 5 for one second; side by side at equal
// speed they get 0.
FP Attack::Allowance(const GameEntity& target) const { return (way - WayOf(target, seconds)).Magnitude(); }

}  // namespace battle
