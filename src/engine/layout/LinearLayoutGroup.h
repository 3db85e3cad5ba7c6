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

// Free room inside the edges. Data gives one number for all, or left, bottom, right and top.
struct Padding {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    bool operator==(const Padding&) const = default;
    void ReadData(const Data& data, DataReader& reader);
};

// Puts its active children one after the other, from the left or from the top. The room that is left over
// goes to those with a flexible size; when there is too little, all shrink towards their least sizes.
class LinearLayoutGroup : public LayoutComponent, public ILayoutElement, public ILayoutGroup {
public:
    const Padding& GetPadding() const { return padding; }
    float GetSpacing() const { return spacing; }
    LayoutAlignment GetAlignment() const { return alignment; }
    void SetPadding(const Padding& value) { Change(padding, value); }
    void SetSpacing(float value) { Change(spacing, value); }
    void SetAlignment(LayoutAlignment value) { Change(alignment, value); }

    // Whether children get the size that they want, or keep the one that they have. Axis 0 is the width.
    void SetControl(int axis, bool value) { Change(axis == 0 ? controlWidth : controlHeight, value); }
    // Whether all children are flexible.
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
    // Free room before the first child, and before and after all of them.
    glm::vec2 GetPadding(int axis) const;
    // How much of the free room lies before a child.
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

    std::vector<Child> children;  // with their sizes on the axis that is being dealt with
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
