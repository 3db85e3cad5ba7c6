#pragma once

#include <optional>

#include "engine/canvas/RectTransform.h"
#include "engine/graphics/CameraView.h"

namespace engine {

class Camera;

// What lies under a pixel of the screen. Without a camera the world's units are pixels, as for overlays.
Ray GetScreenRay(const Camera* camera, const glm::vec2& point);

// Where the ray meets the rectangle's plane, in the rectangle's own space; none when it doesn't.
std::optional<glm::vec2> FindLocalPoint(const RectTransform& rect, const Ray& ray);

// The same for a pixel of the screen.
std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rect, const glm::vec2& point,
                                            const Camera* camera);
// The low edges belong to the rectangle.
bool ContainsScreenPoint(const RectTransform& rect, const glm::vec2& point, const Camera* camera);

}  // namespace engine
