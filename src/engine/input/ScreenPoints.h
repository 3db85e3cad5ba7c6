#pragma once

#include <optional>

#include "engine/canvas/RectTransform.h"
#include "engine/graphics/CameraView.h"

namespace engine {

class Camera;

// Returns the size of a unit of a canvas that fills the screen, in pixels. Distances that fingers move have
// to be measured in such units, because a millimetre is more pixels on a sharper display.
float GetPixelsPerUnit();

// Returns the ray through a pixel of the screen. Without a camera, it is in pixels, as overlay canvases are.
Ray GetScreenRay(const Camera* camera, const glm::vec2& point);

// Returns where the ray hits the rectangle's plane, in the rectangle's own space, or nothing if it misses.
std::optional<glm::vec2> FindLocalPoint(const RectTransform& rect, const Ray& ray);

// FindLocalPoint() for a pixel of the screen.
std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rect, const glm::vec2& point,
                                            const Camera* camera);
// Whether the pixel lies in the rectangle, including its left and lower edges.
bool ContainsScreenPoint(const RectTransform& rect, const glm::vec2& point, const Camera* camera);

}  // namespace engine
