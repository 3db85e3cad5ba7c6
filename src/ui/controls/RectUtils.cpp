/*
 * Converts rectangles between the screen, the local space of a transform and the offsets of an
 * anchored one.
 */
#include "ui/controls/RectUtils.h"

#include <algorithm>

#include "engine/input/ScreenPoints.h"

namespace ui::RectUtils {

engine::Rect ScreenRect2LocalRect(const engine::RectTransform& rectTransform, const engine::Rect& screenRect,
                                  const engine::Camera* cam) {
    const auto toLocal = [&](const glm::vec2& point) {
        return engine::ScreenPointToLocal(rectTransform, point, cam).value_or(glm::vec2(0));
    };
    const glm::vec2 low = toLocal(screenRect.GetPosition());
    // Both corners are converted and then subtracted, so the size is in local units too, not in
    // pixels.
    const glm::vec2 size = toLocal(screenRect.GetPosition() + screenRect.GetSize()) - low;
    return {low.x, low.y, size.x, size.y};
}

void SetRect(engine::RectTransform& rt, const engine::Rect& rect) {
    const engine::RectTransform* parent = rt.GetParentRect();
    const glm::vec2 room = parent ? parent->GetSizeDelta() : glm::vec2(0);
    // Offsets count from the anchors. In a parent 200 wide, an anchor at 0.5 lies at 100, so a
    // left edge at 120 becomes an offset of 20.
    rt.SetOffsetMin(rect.GetPosition() - room * rt.GetAnchorMin());
    rt.SetOffsetMax(rect.GetPosition() + rect.GetSize() - room * rt.GetAnchorMax());
}

// The lower left corner stays, so 30 by 50 grows to the right only.
engine::Rect ToMaxSquare(const engine::Rect& rect) {
    const float side = std::max(rect.width, rect.height);
    return {rect.x, rect.y, side, side};
}

}  // namespace ui::RectUtils
