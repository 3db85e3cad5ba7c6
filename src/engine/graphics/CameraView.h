#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "engine/graphics/Rect.h"

namespace engine {

struct Ray {
    glm::vec3 origin{0};
    glm::vec3 direction{0, 0, 1};

    glm::vec3 At(float distance) const { return origin + direction * distance; }
};

// The parameters of a camera, and conversions between the world and its picture. The world has x to the
// right, y up and z forward; in camera space the view direction is -z. Screen points are pixels from the
// lower left, viewport points go from 0 to 1; their z is the distance in front of the camera.
struct CameraView {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    float nearPlane = 0.3f;
    float farPlane = 1000;
    float fieldOfView = 60;  // vertical, in degrees
    bool isOrthographic = false;
    float orthographicSize = 5;   // half the height that is seen
    Rect viewport{0, 0, 1, 1};    // fractions of the picture
    glm::vec2 pictureSize{1, 1};  // pixels

    // These three override the values that are computed from the fields above.
    std::optional<float> aspect;
    std::optional<glm::mat4> projection;
    std::optional<glm::mat4> worldToCamera;

    float GetAspect() const;
    glm::mat4 GetProjection() const;
    glm::mat4 GetWorldToCamera() const;
    glm::mat4 GetWorldToClip() const { return GetProjection() * GetWorldToCamera(); }
    PixelRect GetPixelRect() const;
    bool operator==(const CameraView&) const = default;

    glm::vec3 WorldToViewport(const glm::vec3& point) const;
    glm::vec3 WorldToScreen(const glm::vec3& point) const { return ViewportToScreen(WorldToViewport(point)); }
    glm::vec3 ViewportToWorld(const glm::vec3& point) const;
    glm::vec3 ScreenToWorld(const glm::vec3& point) const { return ViewportToWorld(ScreenToViewport(point)); }
    glm::vec3 ViewportToScreen(const glm::vec3& point) const;
    glm::vec3 ScreenToViewport(const glm::vec3& point) const;
    // These two return the ray through a point of the picture. It starts on the near plane.
    Ray ViewportToRay(const glm::vec2& point) const;
    Ray ScreenToRay(const glm::vec2& point) const { return ViewportToRay(ScreenToViewport({point, 0})); }
};

// The projection of a frustum whose near plane has these edges.
glm::mat4 PerspectiveOffCenter(float left, float right, float bottom, float top, float near, float far);

}  // namespace engine
