/*
 * Sets its rectangle to the size that the object's own layout elements ask for, separately for
 * each axis, and leaves unconstrained axes alone.
 */
#include "engine/layout/ContentSizeFitter.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(ContentSizeFitter);

void ContentSizeFitter::SetLayout(int axis) {
    const FitMode fit = axis == 0 ? horizontalFit : verticalFit;
    if (fit == FitMode::Unconstrained) return;
    const LayoutSize wanted = GetLayoutSize(GetSceneObject(), axis);
    GetRect().SetSize(axis, fit == FitMode::MinSize ? wanted.min : wanted.preferred);
}

}  // namespace engine
