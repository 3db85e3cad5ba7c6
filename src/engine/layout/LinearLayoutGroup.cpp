/*
 * Measures and places children in a row or column. For each axis, CalculateLayoutInput() has to
 * run before SetLayout(), because the list of children holds the sizes of just one axis at a time.
 * SetAlong() lines up the children one after another, SetAcross() aligns each of them in the whole
 * room, and both move them with Place(). Resizing a child can lead back into this object, so the
 * loops check the list's size at each step and copy the entry they work on.
 */
#include "engine/layout/LinearLayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(LinearLayoutGroup);
ENGINE_TYPE(HorizontalLayoutGroup);
ENGINE_TYPE(VerticalLayoutGroup);

namespace {

bool IgnoresLayout(const SceneObject& object) {
    return std::ranges::any_of(object.GetComponents(), [](const auto& component) {
        const auto* ignorer = component->IsEnabled() ? As<ILayoutIgnorer>(component.get()) : nullptr;
        return ignorer && ignorer->IgnoresLayout();
    });
}

}  // namespace

void Padding::ReadData(const Data& data, DataReader& reader) {
    glm::vec4 edges{0};
    // The order is left, bottom, right, top, as the fields are declared, because the assignment
    // below fills them by position.
    ReadValue(data, edges, reader);
    *this = {edges.x, edges.y, edges.z, edges.w};
}

void LinearLayoutGroup::OnChildrenChanged() {
    if (IsActive()) MarkForLayout(GetRect());
}

glm::vec2 LinearLayoutGroup::GetPadding(int axis) const {
    // The vertical axis starts at the top, so its first value is the top padding.
    return axis == 0 ? glm::vec2(padding.left, padding.left + padding.right)
                     : glm::vec2(padding.top, padding.top + padding.bottom);
}

float LinearLayoutGroup::GetAlignment(int axis) const {
    const int place = static_cast<int>(alignment);
    // The alignments are listed in rows of three. RightCenter is 5, so its column 2 gives 1 and
    // its row 1 gives 0.5.
    return static_cast<float>(axis == 0 ? place % 3 : place / 3) * 0.5f;
}

LayoutSize LinearLayoutGroup::GetChildSize(const RectTransform& child, int axis) const {
    LayoutSize size;
    if (Controls(axis)) {
        size = GetLayoutSize(child.GetSceneObject(), axis);
    } else {
        // The child keeps its own size, so its self controllers have to set that size before it is
        // read.
        SizeItself(child.GetSceneObject(), axis);
        size.min = size.preferred = child.GetSize()[axis];
    }
    // Expanding raises the share to at least 1, and larger shares are kept.
    if (axis == 0 ? expandWidth : expandHeight) size.flexible = std::max(size.flexible, 1.0f);
    return size;
}

void LinearLayoutGroup::CalculateLayoutInput(int axis) {
    // Fills a separate list, because OnRectSizeChanged() may add children or update this layout meanwhile.
    std::vector<Child> found = std::exchange(children, {});
    // Emptied but reused, which saves allocating the list again for each axis.
    found.clear();
    LayoutSize sum, largest;
    const auto& objects = GetSceneObject().GetChildren();
    for (size_t i = 0; i < objects.size(); ++i) {
        const SceneObject& object = *objects[i];
        auto* rect = As<RectTransform>(&object.GetTransform());
        if (!rect || !object.IsActiveInHierarchy() || IgnoresLayout(object)) continue;
        const LayoutSize size = GetChildSize(*rect, axis);
        found.push_back({rect, size});
        sum = {sum.min + size.min, sum.preferred + size.preferred, sum.flexible + size.flexible};
        largest = {std::max(largest.min, size.min), std::max(largest.preferred, size.preferred),
                   std::max(largest.flexible, size.flexible)};
    }
    children = std::move(found);
    const float gaps =
        axis == along && !children.empty() ? spacing * static_cast<float>(children.size() - 1) : 0;
    const float extra = GetPadding(axis)[1] + gaps;
    // Along the layout the sizes add up, across it the largest child counts. Children of 50 and 30
    // with a spacing of 10 and a padding of 5 on each side need 100 along and 60 across.
    total[axis] = axis == along ? sum : largest;
    total[axis].min += extra;
    total[axis].preferred += extra;
}

void LinearLayoutGroup::SetLayout(int axis) {
    const glm::vec2 free = GetPadding(axis);
    const float room = GetRect().GetSize()[axis];
    if (axis == along)
        SetAlong(free[0], room);
    else
        SetAcross(free[0], room - free[1]);
}

void LinearLayoutGroup::SetAlong(float start, float room) {
    const auto [min, preferred, flexible] = total[along];
    const float left = std::max(room - preferred, 0.0f);
    // With a room of 300, a preferred size of 200 and a flexible sum of 2, each flexible unit gets
    // 50.
    const float share = flexible > 0 ? left / flexible : 0;
    // Shows how far all children get from minimum to preferred size. With a minimum of 100, a
    // preferred size of 200 and a room of 150 it is 0.5, so a child between 40 and 100 gets 70.
    // Below the minimum it stays 0, and the children run over the edge.
    const float grown = preferred > min ? std::clamp((room - min) / (preferred - min), 0.0f, 1.0f) : 0;
    const float lies = GetAlignment(along);
    // Flexible children use up the space that is left. Without them, it is put before and after
    // the whole row according to the alignment.
    if (flexible <= 0) start += left * lies;
    // Iterates by index, because OnRectSizeChanged() may update this layout.
    for (size_t i = 0; i < children.size(); ++i) {
        const auto [child, size] = children[i];
        const float slot = std::lerp(size.min, size.preferred, grown) + size.flexible * share;
        // An empty reference takes up no slot, so the next child moves up.
        if (!child) continue;
        const float wanted = Controls(along) ? slot : child->GetSize()[along];
        // A child that keeps its own size may be smaller than its slot and is aligned within it.
        Place(*child, along, start + (slot - wanted) * lies, wanted);
        start += slot + spacing;
    }
}

void LinearLayoutGroup::SetAcross(float start, float room) {
    const int across = 1 - along;
    for (size_t i = 0; i < children.size(); ++i) {
        const auto [child, size] = children[i];
        if (!child) continue;
        const float most = size.flexible > 0 ? room : size.preferred;
        // The minimum wins over the room. With a room of 100 and a minimum of 120, a centred child
        // sticks out by 10 on both sides.
        const float wanted =
            Controls(across) ? std::max(size.min, std::min(room, most)) : child->GetSize()[across];
        Place(*child, across, start + (room - wanted) * GetAlignment(across), wanted);
    }
}

void LinearLayoutGroup::Place(RectTransform& child, int axis, float start, float size) const {
    constexpr glm::vec2 topLeft{0, 1};
    if (child.GetAnchorMin() != topLeft || child.GetAnchorMax() != topLeft) {
        // Read before the anchors move, because the size also depends on them. Once both anchors
        // are the same point, the size delta equals the size.
        const glm::vec2 kept = child.GetSize();
        child.SetAnchorMin(topLeft);
        child.SetAnchorMax(topLeft);
        child.SetSizeDelta(kept);
    }
    // Unchanged values aren't set again, here and below, so that a layout that already fits causes
    // no further changes.
    if (child.GetSize()[axis] != size) child.SetSize(axis, size);
    glm::vec2 place = child.GetAnchoredPosition();
    const float pivot = child.GetPivot()[axis];
    // Positions refer to the pivot, and y grows upwards from the top edge. A start of 10, a size
    // of 40 and a pivot of 0.5 give 30 for x and -30 for y.
    place[axis] = axis == 0 ? start + size * pivot : -start - size * (1 - pivot);
    if (place != child.GetAnchoredPosition()) child.SetAnchoredPosition(place);
}

}  // namespace engine
