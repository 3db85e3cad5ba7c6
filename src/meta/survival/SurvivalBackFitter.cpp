/*
 * Scales a child to the size of this rectangle, again after each event that may have changed that
 * size. The base class has to handle the event first, because ScaleChild reads the size it leaves.
 */
#include "meta/survival/SurvivalBackFitter.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(SurvivalBackFitter);

void SurvivalBackFitter::OnEnabled() {
    AspectRatioFitter::OnEnabled();
    ScaleChild();
}
void SurvivalBackFitter::OnParentChanged() {
    AspectRatioFitter::OnParentChanged();
    ScaleChild();
}
void SurvivalBackFitter::OnRectSizeChanged() {
    AspectRatioFitter::OnRectSizeChanged();
    ScaleChild();
}

void SurvivalBackFitter::ScaleChild() {
    if (!childTransform) return;
    const glm::vec2 own = GetRect().GetSize(), size = childTransform->GetSize();
    // A rectangle of 300 by 600 with a child of 100 by 300 gives the scales 3 and 2. A child
    // without width or height is skipped, as the division would fail.
    if (size.x > 0 && size.y > 0) childTransform->SetLocalScale({own.x / size.x, own.y / size.y, 1});
}

}  // namespace meta
