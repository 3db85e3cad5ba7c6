#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "battle/world/GameFrame.h"

namespace presentation {

class VirtualCameraManager;

// Finds the hero that the player has tapped.
namespace WorldPositionUtils {

using Heroes = battle::FastList<battle::EntityRef>;

// Both functions return an index into "heroes", or nullopt. checkCanCast excludes heroes that can't cast.

// Finds the hero whose body is at a point of the screen.
std::optional<int32_t> TryGetTouchedHeroIndexByRaycast(const VirtualCameraManager& camera,
                                                       battle::GameFrame& frame, const glm::vec2& screenPoint,
                                                       const Heroes& heroes, bool checkCanCast);
// Finds the hero nearest to a point of the world, up to 1.5 units away.
std::optional<int32_t> TryGetHeroIndexByDistance(battle::GameFrame& frame, const glm::vec3& point,
                                                 const Heroes& heroes, bool checkCanCast);

}  // namespace WorldPositionUtils

}  // namespace presentation
