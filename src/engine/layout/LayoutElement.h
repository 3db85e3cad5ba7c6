#pragma once

#include "engine/layout/LayoutComponent.h"

namespace engine {

// Sets the size that its object gets in a layout, instead of what its graphics ask for. -1 keeps theirs.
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

    // Whether the layout group above leaves the object alone.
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
