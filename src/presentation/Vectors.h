/*
 * Turns fixed-point battle values into glm vectors and rotations, and takes exact or random points
 * from a Handler.
 */
#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "battle/Math.h"
#include "battle/movement/Handler.h"
#include "engine/core/Random.h"

// Conversions from the battle's fixed-point numbers to vectors of the scene.
namespace presentation {

inline glm::vec3 ToVector(const battle::FPVector3& vector) {
    return {vector.X.AsFloat(), vector.Y.AsFloat(), vector.Z.AsFloat()};
}
// A point on the ground.
inline glm::vec3 ToVector(const battle::FPVector2& vector) {
    // The battle's Y becomes the scene's z: (3, 5) gives (3, 0, 5).
    return {vector.X.AsFloat(), 0, vector.Y.AsFloat()};
}
inline glm::vec3 ToVector(const battle::Handler& handler) { return {handler.x, handler.y, handler.z}; }
inline glm::vec3 ToRandomVector(const battle::Handler& handler) {
    const float x = engine::RandomFloat(handler.xMin, handler.xMax);
    const float y = engine::RandomFloat(handler.yMin, handler.yMax);
    return {x, y, engine::RandomFloat(handler.zMin, handler.zMax)};
}

inline glm::quat ToRotation(const battle::FPQuaternion& rotation) {
    // The constructor of glm::quat takes w first.
    const glm::quat turn(rotation.W.AsFloat(), rotation.X.AsFloat(), rotation.Y.AsFloat(),
                         rotation.Z.AsFloat());
    // Dividing by a length near zero would give unusable numbers, so such a rotation becomes the
    // identity. Others are scaled to length 1.
    const float length = glm::length(turn);
    return length < 1e-6f ? glm::quat(1, 0, 0, 0) : turn / length;
}

}  // namespace presentation
