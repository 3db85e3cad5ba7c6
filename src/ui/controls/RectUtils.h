#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {
class Camera;
}

namespace ui::RectUtils {

// Converts a rectangle on the screen to local space. Corners that can't be converted are at the origin.
engine::Rect ScreenRect2LocalRect(const engine::RectTransform& rectTransform, const engine::Rect& screenRect,
                                  const engine::Camera* cam);
// Makes rt cover "rect", which is measured from the lower left corner of the parent.
void SetRect(engine::RectTransform& rt, const engine::Rect& rect);
engine::Rect ToMaxSquare(const engine::Rect& rect);

}  // namespace ui::RectUtils
