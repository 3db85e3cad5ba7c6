/*
 * Computes the size and place of a rectangle from its anchors, pivot, sizeDelta and
 * anchoredPosition, relative to the parent rectangle. The setters store their values and call
 * Follow(), which updates this rectangle and those below that depend on it, and collects the ones
 * with a new size. Layout and components hear of these only after that walk is done. The last part
 * reads short texts such as "top 120 10" and applies them through the same setters.
 */
#include "engine/canvas/RectTransform.h"

#include <fmt/format.h>

#include <charconv>
#include <glm/common.hpp>

#include "engine/canvas/Graphic.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/scene/Hooks.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(RectTransform);

void RectTransform::SetAnchorMin(const glm::vec2& value) {
    anchorMin = value;
    Follow();
}
void RectTransform::SetAnchorMax(const glm::vec2& value) {
    anchorMax = value;
    Follow();
}
void RectTransform::SetPivot(const glm::vec2& value) {
    pivot = value;
    // Children are placed relative to this pivot, so they must follow even though the size stays
    // the same.
    Follow(true);
}
void RectTransform::SetAnchoredPosition(const glm::vec2& value) {
    anchoredPosition = value;
    Follow();
}
void RectTransform::SetSizeDelta(const glm::vec2& value) {
    sizeDelta = value;
    Follow();
}

void RectTransform::SetOffsetMin(const glm::vec2& value) {
    // Moves the lower left corner and keeps the opposite one. With a pivot of 0.5 and a change of
    // 10, the size shrinks by 10 and the pivot moves by 5, which leaves the upper right corner in
    // place.
    const glm::vec2 change = value - GetOffsetMin();
    sizeDelta -= change;
    anchoredPosition += change * (1.0f - pivot);
    Follow();
}
void RectTransform::SetOffsetMax(const glm::vec2& value) {
    // The mirror image of SetOffsetMin(): with a pivot of 0.25 and a change of 8, the size grows
    // by 8 and the pivot moves by 2, so the lower left corner stays.
    const glm::vec2 change = value - GetOffsetMax();
    sizeDelta += change;
    anchoredPosition += change * pivot;
    Follow();
}

void RectTransform::SetSize(int axis, float value) {
    const RectTransform* parent = GetParentRect();
    const float room = parent ? parent->size[axis] : 0;
    // Takes off what the anchors contribute. To be 300 wide in a parent of 1000 with anchors at 0
    // and 1, sizeDelta becomes -700.
    sizeDelta[axis] = value - (anchorMax[axis] - anchorMin[axis]) * room;
    Follow();
}

std::array<glm::vec3, 4> RectTransform::GetWorldCorners() const {
    const Rect rect = GetRect();
    // The order is lower left, upper left, upper right, lower right.
    return {ToWorld({rect.x, rect.y, 0}), ToWorld({rect.x, rect.GetTop(), 0}),
            ToWorld({rect.GetRight(), rect.GetTop(), 0}), ToWorld({rect.GetRight(), rect.y, 0})};
}

RectTransform* RectTransform::GetParentRect() const {
    const SceneObject* parent = GetSceneObject().GetParent();
    // Null for a root object, and for one whose parent has a plain Transform. Sizes are then
    // computed as in a parent of size 0.
    return parent ? As<RectTransform>(&parent->GetTransform()) : nullptr;
}

void RectTransform::SetLocalPosition(const glm::vec3& value) {
    // Only z is set directly. The change of x and y goes into anchoredPosition, because Follow()
    // computes the place from there and would undo a direct move. Going from x 30 to 50 adds 20.
    MoveTo({GetLocalPosition().x, GetLocalPosition().y, value.z});
    anchoredPosition += glm::vec2(value) - glm::vec2(GetLocalPosition());
    Follow();
}

void RectTransform::OnEnabled() { MarkForLayout(*this); }
void RectTransform::OnDisabled() { MarkForLayout(*this); }

void RectTransform::FieldsSet() {
    // A local position that differs from placed was set from outside since the last Follow(). The
    // difference is moved into anchoredPosition, or the next line would put the rectangle back.
    anchoredPosition += glm::vec2(GetLocalPosition()) - placed;
    Follow(true);
    Transform::FieldsSet();
}

void RectTransform::Follow(bool withChildren) {
    // Compared here rather than in SetPivot(), so that a pivot changed before FieldsSet() is
    // noticed, too.
    if (std::exchange(lastPivot, pivot) != pivot) {
        // The mesh and the layout depend on the pivot, so both are updated.
        for (const auto& component : GetSceneObject().GetComponents())
            if (auto* graphic = As<Graphic>(component.get())) graphic->MarkVertices();
        MarkResized(*this, false);
    }
    // Rectangles are collected first and told afterwards, so that the hooks see the final sizes of
    // the whole tree.
    std::vector<Resized> resized;
    Follow(withChildren, resized);
    for (const auto& [rect, isWidthNew] : resized) {
        if (!IsAlive(rect->GetHandle())) continue;
        MarkResized(*rect, isWidthNew);
        TellHook(rect->GetSceneObject(), Hook::RectSizeChanged,
                 [](Component& component) { component.OnRectSizeChanged(); });
    }
}

void RectTransform::Follow(bool withChildren, std::vector<Resized>& resized) {
    const RectTransform* parent = GetParentRect();
    const glm::vec2 room = parent ? parent->size : glm::vec2(0);
    const glm::vec2 origin = parent ? parent->pivot : glm::vec2(0);
    const glm::vec2 between = anchorMax - anchorMin;
    // With anchors at 0 and 1 in a parent of 800, a sizeDelta of -20 gives 780.
    const glm::vec2 newSize = between * room + sizeDelta;
    // The place is measured from the parent's pivot. With both anchors at 1, a parent of 800 with
    // its pivot at 0.5, and an anchoredPosition of -10, it is (1 - 0.5) * 800 - 10 = 390.
    const glm::vec2 newPlace = (anchorMin + between * pivot - origin) * room + anchoredPosition;
    if (newPlace != glm::vec2(GetLocalPosition())) MoveTo({newPlace, GetLocalPosition().z});
    // Kept for FieldsSet(), which compares it with the local position.
    placed = newPlace;
    if (newSize != size) {
        // Added before the children are visited, so that parents are told before their children.
        resized.push_back({this, newSize.x != size.x});
        size = newSize;
    } else if (!withChildren) {
        // Children depend only on the size and pivot of this rectangle. If just its place has
        // changed, they move along with the transform.
        return;
    }
    // Children are called with false, because their own pivots are unchanged. The walk ends at a
    // child with a plain Transform.
    for (const auto& child : GetSceneObject().GetChildren())
        if (auto* rect = As<RectTransform>(&child->GetTransform())) rect->Follow(false, resized);
}

namespace {

// Climbs the tree only as far as the target space, because objects above it may have a scale of 0.
glm::vec3 Convert(glm::vec3 point, const Transform& from, const Transform& space) {
    for (const SceneObject* object = &from.GetSceneObject(); object; object = object->GetParent()) {
        const Transform& transform = object->GetTransform();
        if (&transform == &space) return point;
        // Goes from the object's space to its parent's: scale first, then rotation, then position.
        point =
            transform.GetLocalPosition() + transform.GetLocalRotation() * (transform.GetLocalScale() * point);
    }
    // The climb passed the topmost object without meeting the space, so the point is now in world
    // coordinates.
    return space.ToLocal(point);
}

}  // namespace

Rect GetBounds(const RectTransform& rect, const Transform& space) {
    const Rect own = rect.GetRect();
    // Starts inverted, so that the first corner replaces both. All four corners are needed,
    // because under a rotation any of them can be the outermost.
    glm::vec2 low(INFINITY), high(-INFINITY);
    for (const glm::vec2& corner :
         {own.GetPosition(), glm::vec2(own.x, own.GetTop()), glm::vec2(own.GetRight(), own.GetTop()),
          glm::vec2(own.GetRight(), own.y)}) {
        const glm::vec2 point = Convert({corner, 0}, rect, space);
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

namespace {

struct Place {
    std::string_view name;
    glm::vec2 anchorMin;
    glm::vec2 anchorMax;
    // Apply() also compares this text to choose how the numbers are read, so the three texts below
    // must differ.
    std::string_view numbers;  // the numbers that follow the name, in words for error messages
};

// "fill" covers the parent. "fill 10" leaves a border; four numbers set left, bottom, right and top.
// "top 120 10" is 120 high, and 10 below the parent's top edge. The distance is optional.
// "center 300 200 20 50" is 300 wide, 200 high, and moved 20 right and 50 up. The last two are optional.
constexpr std::string_view borderNumbers = "one number for its border, or four";
constexpr std::string_view edgeNumbers = "a thickness and a distance";
constexpr std::string_view pointNumbers = "width, height and how far it is moved";
constexpr Place places[] = {
    {"fill", {0, 0}, {1, 1}, borderNumbers},
    {"top", {0, 1}, {1, 1}, edgeNumbers},
    {"bottom", {0, 0}, {1, 0}, edgeNumbers},
    {"left", {0, 0}, {0, 1}, edgeNumbers},
    {"right", {1, 0}, {1, 1}, edgeNumbers},
    {"center", {0.5f, 0.5f}, {0.5f, 0.5f}, pointNumbers},
    {"topCenter", {0.5f, 1}, {0.5f, 1}, pointNumbers},
    {"bottomCenter", {0.5f, 0}, {0.5f, 0}, pointNumbers},
    {"leftCenter", {0, 0.5f}, {0, 0.5f}, pointNumbers},
    {"rightCenter", {1, 0.5f}, {1, 0.5f}, pointNumbers},
    {"topLeft", {0, 1}, {0, 1}, pointNumbers},
    {"topRight", {1, 1}, {1, 1}, pointNumbers},
    {"bottomLeft", {0, 0}, {0, 0}, pointNumbers},
    {"bottomRight", {1, 0}, {1, 0}, pointNumbers},
};

std::vector<float> ReadNumbers(const Data& data, std::string_view text) {
    std::vector<float> numbers;
    while (!text.empty()) {
        // If only spaces are left, the search returns npos; the minimum turns that into the full
        // length, since remove_prefix() must not get more.
        text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
        if (text.empty()) break;
        float number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error != std::errc()) throw DataError(data, fmt::format("\"{}\" is no number", text));
        numbers.push_back(number);
        // Continues right behind the number, so "12px" yields 12 and then fails at "px".
        text.remove_prefix(end - text.data());
    }
    return numbers;
}

const Place& FindPlace(const Data& data, std::string_view name) {
    std::vector<std::string_view> names;
    for (const Place& place : places) {
        if (place.name == name) return place;
        names.push_back(place.name);
    }
    FailUnknown(data, "place", name, names);
}

}  // namespace

void RectPlace::ReadData(const Data& data, DataReader& reader) {
    Apply(data, static_cast<RectTransform&>(reader.GetSceneObject()->GetTransform()));
}

void RectTransform::SetPlace(std::string_view text) {
    Data data;
    // Wraps the text as data, so that code and data files share one parser.
    data.kind = Data::Kind::Text;
    data.text = text;
    RectPlace::Apply(data, *this);
}

void RectPlace::Apply(const Data& data, RectTransform& rect) {
    if (data.kind != Data::Kind::Text) FailKind(data, "a place such as \"top 120\", or the fields of a rect");
    const std::string_view text = data.text;
    // Without a space, the whole text is the name and the list of numbers is empty.
    const size_t space = std::min(text.find(' '), text.size());
    const Place& place = FindPlace(data, text.substr(0, space));
    const auto numbers = ReadNumbers(data, text.substr(space));
    const auto wrong = [&] {
        return DataError(data, fmt::format("\"{}\" takes {}", place.name, place.numbers));
    };

    rect.SetAnchorMin(place.anchorMin);
    rect.SetAnchorMax(place.anchorMax);
    if (place.numbers == borderNumbers) {
        if (numbers.size() > 1 && numbers.size() != 4) throw wrong();
        const float border = numbers.empty() ? 0 : numbers[0];
        const bool each = numbers.size() == 4;
        // Set before the offsets, because their setters compute with the pivot.
        rect.SetPivot({0.5f, 0.5f});
        rect.SetOffsetMin(each ? glm::vec2(border, numbers[1]) : glm::vec2(border));
        // The upper right offset counts outward, so borders are negated: "fill 10" in a parent of
        // 800 gives 10 and -10, and a width of 780.
        rect.SetOffsetMax(each ? -glm::vec2(numbers[2], numbers[3]) : -glm::vec2(border));
    } else if (place.numbers == edgeNumbers) {
        if (numbers.empty() || numbers.size() > 2) throw wrong();
        // The pivot lies on the edge, and the distance goes inward.
        const glm::vec2 middle = (place.anchorMin + place.anchorMax) * 0.5f;
        // For "top", the middle is (0.5, 1) and inward is (0, -1). "top 120 10" then gives a
        // sizeDelta of (0, 120) and an anchoredPosition of (0, -10), while the width comes from
        // the anchors.
        const glm::vec2 inward = glm::vec2(1) - middle * 2.0f;
        rect.SetPivot(middle);
        rect.SetSizeDelta(glm::abs(inward) * numbers[0]);
        rect.SetAnchoredPosition(inward * (numbers.size() > 1 ? numbers[1] : 0));
    } else {
        if (numbers.size() != 2 && numbers.size() != 4) throw wrong();
        // The pivot equals the anchor, so "topRight 100 50" touches that corner from inside. The
        // movement isn't turned inward here: positive numbers go right and up for each of these
        // places.
        rect.SetPivot(place.anchorMin);
        rect.SetSizeDelta({numbers[0], numbers[1]});
        rect.SetAnchoredPosition(numbers.size() == 4 ? glm::vec2(numbers[2], numbers[3]) : glm::vec2(0));
    }
}

}  // namespace engine
