#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// Sends a shot from a unit to another. It deals nothing when too many are in the air.
void ShootHomingProjectile(GameFrame& gameFrame, const EntityRef& source, const EntityRef& target, FP damage,
                           FP speed, const EntityRef& damageEffect = {});

}  // namespace battle
