#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {

// Something that asks for a size in a layout. -1 stands for no preference.
class ILayoutElement {
public:
    virtual ~ILayoutElement() = default;
    // Computes what the functions below return. Called for the width (axis 0) first.
    virtual void CalculateLayoutInput(int /*axis*/) {}
    // Axis 0 is the width.
    virtual float GetMinSize(int /*axis*/) const { return -1; }
    virtual float GetPreferredSize(int /*axis*/) const { return -1; }
    // The element's share of the space that is left.
    virtual float GetFlexibleSize(int /*axis*/) const { return -1; }
    virtual int GetLayoutPriority() const { return 0; }
};

// A component that sets the sizes and positions of its children, or its own size.
class ILayoutController {
public:
    virtual ~ILayoutController() = default;
    virtual void SetLayout(int axis) = 0;
};
class ILayoutGroup : public ILayoutController {};
class ILayoutSelfController : public ILayoutController {};

class ILayoutIgnorer {
public:
    virtual ~ILayoutIgnorer() = default;
    virtual bool IgnoresLayout() const = 0;
};

// The sizes of an object in a layout. Each is taken from the enabled element with the highest priority. If
// several have that priority, the largest size is used.
struct LayoutSize {
    float min = 0;
    float preferred = 0;  // at least the min
    float flexible = 0;
};
LayoutSize GetLayoutSize(const SceneObject& object, int axis);

// Queues an update of all layouts that depend on a rectangle. It runs before the next frame is drawn.
// Rectangles call this themselves when they are resized, shown, hidden or get another parent.
void MarkForLayout(RectTransform& rect);
// Calls MarkForLayout() for a resized rectangle, unless the running layout update includes it.
void MarkResized(RectTransform& rect, bool isWidthNew);
// Immediately updates the layout of a rectangle and all its children.
void RebuildLayoutNow(RectTransform& rect);
// Immediately runs pending layouts that may change this rectangle.
void FinishLayout(RectTransform& rect);

// Lets the ILayoutSelfControllers of an object set its size.
void SizeItself(const SceneObject& object, int axis);

}  // namespace engine
