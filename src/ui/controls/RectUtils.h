#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {
class Camera;
}

namespace ui::RectUtils {

// Pixels of the screen in a rectangle's own space. What can't be seen there is at the space's origin.
engine::Rect ScreenRect2LocalRect(const engine::RectTransform& rectTransform, const engine::Rect& screenRect,
                                  const engine::Camera* cam);
// Lays a rectangle over one that is measured from its parent's lower left corner.
void SetRect(engine::RectTransform& rt, const engine::Rect& rect);
engine::Rect ToMaxSquare(const engine::Rect& rect);

}  // namespace ui::RectUtils
