#pragma once

#include "battle/world/EntityRef.h"
#include "battle/world/SpeedComponent.h"

namespace battle {

class GameFrame;

namespace GameEntityExtension {

// Changes how fast a unit walks, and tells its views.
void ChangeSpeedMode(const EntityRef& entityRef, GameFrame& gameFrame, SpeedMode speedMode,
                     FP customSpeed = 0);

}  // namespace GameEntityExtension
}  // namespace battle
