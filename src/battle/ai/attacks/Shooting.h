#pragma once

#include <string_view>

#include "battle/world/DamageBlock.h"

namespace battle {

class GameFrame;

// Units a second.
inline constexpr FP usualBulletSpeed = 20;

// Sends a shot from a unit to another. It deals nothing when too many are in the air.
void ShootHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target,
                           const Damage& damage, FP speed, const EntityRef& damageEffect = {});
inline void ShootHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target,
                                  FP damage, FP speed, const EntityRef& damageEffect = {}) {
    ShootHomingProjectile(frame, source, target, Damage(damage), speed, damageEffect);
}

// Sends a blast to a place, where it hurts whom it finds.
void ShootBlast(GameFrame& frame, const EntityRef& source, const FPVector3& target, FP damage, FP speed,
                FP radius);

// Draws a homing shot. Its way bends up at its start and its end by a share of its length.
void ShowHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target, FP speed,
                          std::string_view viewName, FP startBend = 0, FP endBend = 0);

}  // namespace battle
