#pragma once

#include "engine/layout/LayoutComponent.h"

namespace engine {

// Overrides the size that the object's graphics ask for in a layout. -1 overrides nothing.
class LayoutElement : public LayoutComponent, public ILayoutElement, public ILayoutIgnorer {
public:
    // Axis 0 is the width.
    float GetMinSize(int axis) const override { return minSize[axis]; }
    float GetPreferredSize(int axis) const override { return preferredSize[axis]; }
    float GetFlexibleSize(int axis) const override { return flexibleSize[axis]; }
    int GetLayoutPriority() const override { return priority; }
    void SetMinSize(int axis, float value) { Change(minSize[axis], value); }
    void SetPreferredSize(int axis, float value) { Change(preferredSize[axis], value); }
    void SetFlexibleSize(int axis, float value) { Change(flexibleSize[axis], value); }
    void SetLayoutPriority(int value) { Change(priority, value); }

    // Whether the parent's layout group skips the object.
    bool IgnoresLayout() const override { return ignoresLayout; }
    void SetIgnoresLayout(bool value) { Change(ignoresLayout, value); }

private:
    glm::vec2 preferredSize{-1};
    glm::vec2 minSize{-1};
    glm::vec2 flexibleSize{-1};
    int priority = 1;
    bool ignoresLayout = false;

    ENGINE_CLASS(LayoutElement, (LayoutComponent, ILayoutElement, ILayoutIgnorer),
                 (preferredSize, minSize, flexibleSize, priority, ignoresLayout))
};

}  // namespace engine
