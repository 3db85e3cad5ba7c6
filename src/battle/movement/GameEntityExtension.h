#pragma once

#include "battle/world/EntityRef.h"
#include "battle/world/SpeedComponent.h"

namespace battle {

class GameFrame;

namespace GameEntityExtension {

// Changes how fast a unit walks, and tells its views.
void ChangeSpeedMode(const EntityRef& entityRef, GameFrame& frame, SpeedMode speedMode, FP customSpeed = 0);

// Lets a casting hero walk while its squad marches, and stand otherwise.
void MoveUpdate(const EntityRef& entityRef, GameFrame& frame);

}  // namespace GameEntityExtension
}  // namespace battle
