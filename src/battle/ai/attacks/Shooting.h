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

// Draws such a shot. Its way bends up at its start and its end by a share of its length.
void ShowHomingProjectile(GameFrame& frame, const EntityRef& source, const EntityRef& target, FP speed,
                          std::string_view viewName, FP startBend = 0, FP endBend = 0);

}  // namespace battle
