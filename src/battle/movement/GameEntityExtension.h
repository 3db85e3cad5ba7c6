#pragma once

#include "battle/world/EntityRef.h"
#include "battle/world/SpeedComponent.h"

namespace battle {

class GameFrame;

namespace GameEntityExtension {

// Changes how fast a unit walks, and tells its views.
void ChangeSpeedMode(const EntityRef& entityRef, GameFrame& frame, SpeedMode speedMode, FP customSpeed = 0);

// Keeps a hero that is casting at its squad's pace: it walks on with a marching one and stands with a
// standing one.
void MoveUpdate(const EntityRef& entityRef, GameFrame& frame);

}  // namespace GameEntityExtension
}  // namespace battle
