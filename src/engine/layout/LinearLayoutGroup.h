#pragma once

#include "engine/layout/LayoutComponent.h"

namespace engine {

enum class LayoutAlignment {
    TopLeft,
    TopCenter,
    TopRight,
    LeftCenter,
    Center,
    RightCenter,
    BottomLeft,
    BottomCenter,
    BottomRight
};
BOOST_DESCRIBE_ENUM(LayoutAlignment, TopLeft, TopCenter, TopRight, LeftCenter, Center, RightCenter,
                    BottomLeft, BottomCenter, BottomRight)

// The space between the edges and the content. In a template: one number, or left, bottom, right and top.
struct Padding {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    bool operator==(const Padding&) const = default;
    void ReadData(const Data& data, DataReader& reader);
};

// Arranges its active children in a row or column. Children with a flexible size share the space that is
// left. If there is too little space, all shrink towards their minimum sizes.
class LinearLayoutGroup : public LayoutComponent, public ILayoutElement, public ILayoutGroup {
public:
    const Padding& GetPadding() const { return padding; }
    float GetSpacing() const { return spacing; }
    LayoutAlignment GetAlignment() const { return alignment; }
    void SetPadding(const Padding& value) { Change(padding, value); }
    void SetSpacing(float value) { Change(spacing, value); }
    void SetAlignment(LayoutAlignment value) { Change(alignment, value); }

    // Whether children get the size that they ask for, or keep their own. Axis 0 is the width.
    void SetControl(int axis, bool value) { Change(axis == 0 ? controlWidth : controlHeight, value); }
    // Whether all children share the space that is left.
    void SetExpand(int axis, bool value) { Change(axis == 0 ? expandWidth : expandHeight, value); }

    void CalculateLayoutInput(int axis) override;
    float GetMinSize(int axis) const override { return total[axis].min; }
    float GetPreferredSize(int axis) const override { return total[axis].preferred; }
    float GetFlexibleSize(int axis) const override { return total[axis].flexible; }
    void SetLayout(int axis) override;

    void OnChildrenChanged() override;

protected:
    explicit LinearLayoutGroup(int along) : along(along) {}

private:
    struct Child {
        Ref<RectTransform> rect;
        LayoutSize size;
    };

    bool Controls(int axis) const { return axis == 0 ? controlWidth : controlHeight; }
    LayoutSize GetChildSize(const RectTransform& child, int axis) const;
    // Returns the padding before the first child as x, and the padding of both sides together as y.
    glm::vec2 GetPadding(int axis) const;
    // The part of the free space that lies before a child, from 0 to 1.
    float GetAlignment(int axis) const;
    void SetAlong(float start, float room);
    void SetAcross(float start, float room);
    void Place(RectTransform& child, int axis, float start, float size) const;

    const int along;
    Padding padding;
    float spacing = 0;
    LayoutAlignment alignment = LayoutAlignment::TopLeft;
    bool controlWidth = true;
    bool controlHeight = true;
    bool expandWidth = false;
    bool expandHeight = false;

    std::vector<Child> children;  // active children with their sizes on the current axis
    std::array<LayoutSize, 2> total;

    ENGINE_CLASS(LinearLayoutGroup, (LayoutComponent, ILayoutElement, ILayoutGroup),
                 (spacing, padding, alignment, controlWidth, controlHeight, expandWidth, expandHeight))
};

class HorizontalLayoutGroup : public LinearLayoutGroup {
public:
    HorizontalLayoutGroup() : LinearLayoutGroup(0) {}

private:
    ENGINE_CLASS(HorizontalLayoutGroup, (LinearLayoutGroup))
};

class VerticalLayoutGroup : public LinearLayoutGroup {
public:
    VerticalLayoutGroup() : LinearLayoutGroup(1) {}

private:
    ENGINE_CLASS(VerticalLayoutGroup, (LinearLayoutGroup))
};

}  // namespace engine
