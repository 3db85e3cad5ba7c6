#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {

// Says how large something wants to be. -1 stands for no opinion.
class ILayoutElement {
public:
    virtual ~ILayoutElement() = default;
    // Computes what the other functions answer; the width comes first.
    virtual void CalculateLayoutInput(int /*axis*/) {}
    // Axis 0 is the width.
    virtual float GetMinSize(int /*axis*/) const { return -1; }
    virtual float GetPreferredSize(int /*axis*/) const { return -1; }
    // A share of the room that is left.
    virtual float GetFlexibleSize(int /*axis*/) const { return -1; }
    virtual int GetLayoutPriority() const { return 0; }
};

// Sets the sizes and places of its children, or of itself.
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

// Of all enabled elements on an object the highest priority
// with an opinion counts, of equal ones the largest.
struct LayoutSize {
    float min = 0;
    float preferred = 0;  // at least the min
    float flexible = 0;
};
LayoutSize GetLayoutSize(const SceneObject& object, int axis);

// Has the layout of the outermost group around a rectangle made again before the next picture. Rectangles ask
// for it themselves when they change their size, appear, vanish or get another parent.
void MarkForLayout(RectTransform& rect);
// The same for one whose size has changed, unless the layout that is just being made takes that into account.
void MarkResized(RectTransform& rect, bool isWidthNew);
// Makes the layout from there down inside the call.
void RebuildLayoutNow(RectTransform& rect);
// Makes what waits and may change this rectangle's size or place inside the call.
void FinishLayout(RectTransform& rect);

// Has the controllers on an object that size itself do so.
void SizeItself(const SceneObject& object, int axis);

}  // namespace engine
