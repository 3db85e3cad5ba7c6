#pragma once

#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

// An attack that a unit may make: which units it can hit, and from how far.
class Attack {
public:
    // The delay is the time until the attack lands.
    Attack(GameFrame& frame, const EntityRef& unit, FP distance, FP delayInFrames,
           bool includeNonTargetable = false);

    bool Hits(const GameEntity& target) const {
        if (!SearchEnemyExtension::CanAttackTargetable(target, includeNonTargetable)) return false;
        if (!SearchEnemyExtension::CanApplyDamage(target, isAirAttack, isAttackGround)) return false;
        const FP reach =
            target.TransformComponent.Radius + distance + (seconds == 0 ? FP::_0 : Allowance(target));
        return FPVector3::DistanceSquared(position, target.TransformComponent.position) <= reach * reach;
    }

private:
    // Added to the reach: how far the two units move relative to each other until the attack lands.
    FP Allowance(const GameEntity& target) const;

    FPVector3 position;
    FP distance;
    FP seconds;
    FPVector3 way;
    bool isAirAttack;
    bool isAttackGround;
    bool includeNonTargetable;
};

}  // namespace battle
