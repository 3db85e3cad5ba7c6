#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "battle/world/GameFrame.h"

namespace presentation {

class VirtualCameraManager;

// Finds the hero that a touch means.
namespace WorldPositionUtils {

using Heroes = battle::FastList<battle::EntityRef>;

// The place in the list; none when it is nobody. With checkCanCast only those count who can cast now.

// Whose body the touch meets.
std::optional<int32_t> TryGetTouchedHeroIndexByRaycast(const VirtualCameraManager& camera,
                                                       battle::GameFrame& frame, const glm::vec2& screenPoint,
                                                       const Heroes& heroes, bool checkCanCast);
// The nearest within a step of a point of the world.
std::optional<int32_t> TryGetHeroIndexByDistance(battle::GameFrame& frame, const glm::vec3& point,
                                                 const Heroes& heroes, bool checkCanCast);

}  // namespace WorldPositionUtils

}  // namespace presentation
