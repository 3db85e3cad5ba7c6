/*
 * Turns pixels into rays and rays into points on a rectangle's plane. The functions build on each
 * other: ContainsScreenPoint() needs the local point, which FindLocalPoint() computes from the ray
 * of GetScreenRay(). Nothing is kept between calls.
 */
#include "engine/input/ScreenPoints.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/scene/Camera.h"

namespace engine {

float GetPixelsPerUnit() {
    const Engine& engine = Engine::Get();
    const glm::vec2 factors =
        glm::vec2(engine.GetScreen().width, engine.GetScreen().safeHeight) / engine.referenceSize;
    // The smaller factor wins, so that the reference size fits on both axes: factors of 2 and 1.5
    // give 1.5. The lower limit keeps the result above 0.
    return std::max(std::min(factors.x, factors.y), 1e-6f);
}

Ray GetScreenRay(const Camera* camera, const glm::vec2& point) {
    if (camera) return camera->GetView().ScreenToRay(point);
    constexpr float inFrontOfAll = -10000;
    return {{point, inFrontOfAll}, {0, 0, 1}};
}

std::optional<glm::vec2> FindLocalPoint(const RectTransform& rect, const Ray& ray) {
    // Uses only the x and y axes of the rectangle, so that its z scale may be 0.
    const glm::mat4& matrix = rect.GetMatrix();
    const glm::vec3 right(matrix[0]), up(matrix[1]), origin(matrix[3]);
    const glm::vec3 normal = glm::cross(right, up);
    const float area = glm::length(normal);
    const float slope = glm::dot(ray.direction, normal);
    // The limit grows with the area, so the rectangle's scale doesn't matter. A rectangle without
    // area also returns here, before the division by the area below.
    if (std::abs(slope) <= 1e-6f * area) return std::nullopt;
    const float distance = glm::dot(origin - ray.origin, normal) / slope;
    if (distance < 0) return std::nullopt;
    const glm::vec3 offset = ray.At(distance) - origin;
    // If offset is a * right + b * up, cross(offset, up) is a * normal, and its dot product with
    // the normal is a * area * area. This also holds for skewed axes.
    return glm::vec2(glm::dot(glm::cross(offset, up), normal), glm::dot(glm::cross(right, offset), normal)) /
           (area * area);
}

std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rect, const glm::vec2& point,
                                            const Camera* camera) {
    return FindLocalPoint(rect, GetScreenRay(camera, point));
}

bool ContainsScreenPoint(const RectTransform& rect, const glm::vec2& point, const Camera* camera) {
    const auto local = ScreenPointToLocal(rect, point, camera);
    return local && rect.GetRect().Contains(*local);
}

}  // namespace engine
