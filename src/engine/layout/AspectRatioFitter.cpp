/*
 * Derives one side of a rectangle from the other, or both from the parent, whenever the mode, the
 * ratio, the parent or the size changes. All these paths end in Fit(), which can be reached again
 * through OnRectSizeChanged() while it sets a size.
 */
#include "engine/layout/AspectRatioFitter.h"

#include <cmath>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(AspectRatioFitter);

void AspectRatioFitter::SetMode(AspectMode value) {
    mode = value;
    Fit();
}
void AspectRatioFitter::SetRatio(float value) {
    ratio = value;
    Fit();
}

void AspectRatioFitter::Fit() {
    // The negated comparison also rejects NaN, so the divisions below get a positive, finite
    // ratio.
    if (!IsActive() || !(ratio > 0) || !std::isfinite(ratio)) return;
    RectTransform& rect = GetRect();
    switch (mode) {
        case AspectMode::None:
            break;
        case AspectMode::WidthControlsHeight:
            rect.SetSize(1, rect.GetSize().x / ratio);
            break;
        case AspectMode::HeightControlsWidth:
            rect.SetSize(0, rect.GetSize().y * ratio);
            break;
        case AspectMode::FitInParent:
        case AspectMode::EnvelopeParent:
            FitToParent(rect);
            break;
    }
}

void AspectRatioFitter::FitToParent(RectTransform& rect) const {
    const RectTransform* parent = rect.GetParentRect();
    if (!parent) return;
    const glm::vec2 room = parent->GetSize();
    const bool isParentWider = room.y * ratio < room.x;
    // In a parent of 200 x 100 with a ratio of 1, FitInParent keeps the height and gives 100 x
    // 100, while EnvelopeParent keeps the width and gives 200 x 200.
    const bool keepsWidth = isParentWider == (mode == AspectMode::EnvelopeParent);
    const glm::vec2 size = keepsWidth ? glm::vec2(room.x, room.x / ratio) : glm::vec2(room.y * ratio, room.y);
    if (rect.GetAnchorMin() != glm::vec2(0)) rect.SetAnchorMin({0, 0});
    if (rect.GetAnchorMax() != glm::vec2(1)) rect.SetAnchorMax({1, 1});
    if (rect.GetAnchoredPosition() != glm::vec2(0)) rect.SetAnchoredPosition({0, 0});
    // With the anchors in the parent's corners, the size delta is the difference to the parent's
    // size, such as -100 for 100 in 200.
    if (rect.GetSizeDelta() != size - room) rect.SetSizeDelta(size - room);
}

}  // namespace engine
