/*
 * Fits a touch area to its parent, again whenever its own size changes.
 */
#include "ui/graphics/UIHitBox.h"

#include <glm/common.hpp>

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIHitBox);
ENGINE_TYPE(FingerHitBox);

void FingerHitBox::OnRectSizeChanged() {
    UIHitBox::OnRectSizeChanged();
    Fit();
}

void FingerHitBox::Fit() {
    // The delta is what the parent lacks on each axis: with a minSize of 150, a parent of 100 by
    // 200 gives 50 by 0.
    if (const engine::RectTransform* parent = GetRect().GetParentRect())
        GetRect().SetSizeDelta(glm::max(minSize - parent->GetSize(), 0.0f));
}

}  // namespace ui
