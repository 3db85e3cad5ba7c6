#include "engine/input/ScreenPoints.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/scene/Camera.h"

namespace engine {

Ray GetScreenRay(const Camera* camera, const glm::vec2& point) {
    if (camera) return camera->GetView().ScreenToRay(point);
    constexpr float kInFrontOfAll = -10000;
    return {{point, kInFrontOfAll}, {0, 0, 1}};
}

std::optional<glm::vec2> FindLocalPoint(const RectTransform& rect, const Ray& ray) {
    const glm::vec3 normal = rect.GetForward();
    const float slope = glm::dot(ray.direction, normal);
    if (std::abs(slope) < 1e-6f) return std::nullopt;
    const float distance = glm::dot(rect.GetPosition() - ray.origin, normal) / slope;
    if (distance < 0) return std::nullopt;
    return glm::vec2(rect.ToLocal(ray.At(distance)));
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
