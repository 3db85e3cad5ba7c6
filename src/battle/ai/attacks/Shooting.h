#pragma once

#include <string_view>

#include "battle/world/DamageBlock.h"

namespace battle {

class GameFrame;

// In units per second.
inline constexpr FP usualBulletSpeed = 20;

// Shoots from one unit at another. Does nothing when too many projectiles are in the air.
void ShootHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target,
                           const Damage& damage, FP speed, const EntityRef& damageEffect = {});
inline void ShootHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target,
                                  FP damage, FP speed, const EntityRef& damageEffect = {}) {
    ShootHomingProjectile(frame, source, target, Damage(damage), speed, damageEffect);
}

// Shoots an explosive at a position, where it hits all enemies within the radius.
void ShootBlast(GameFrame& frame, const EntityRef& source, const FPVector3& target, FP damage, FP speed,
                FP radius);

// Shows a homing projectile. The bends curve its path up the level: 0.2 by a fifth of the distance.
void ShowHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target, FP speed,
                          std::string_view viewName, FP startBend = 0, FP endBend = 0);

}  // namespace battle
