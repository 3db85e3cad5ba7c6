#pragma once

#include <array>
#include <glm/vec2.hpp>

#include "engine/graphics/Rect.h"
#include "engine/scene/Transform.h"

namespace engine {

struct Data;
class DataReader;
class RectTransform;

// The short form of a rectangle in templates, such as "top 120". RectTransform.cpp lists all forms.
struct RectPlace {
    void ReadData(const Data& data, DataReader& reader);
    static void Apply(const Data& data, RectTransform& rect);
};

// The transform of an object in an interface: a rectangle that is anchored to its parent's. The pivot is the
// origin of its local space. Each change updates sizes and positions immediately.
class RectTransform : public Transform {
public:
    // Fractions of the parent's rectangle.
    const glm::vec2& GetAnchorMin() const { return anchorMin; }
    const glm::vec2& GetAnchorMax() const { return anchorMax; }
    // A fraction of the rectangle's own size.
    const glm::vec2& GetPivot() const { return pivot; }
    // How far the pivot is moved from its default position between the anchors.
    const glm::vec2& GetAnchoredPosition() const { return anchoredPosition; }
    // How much larger the rectangle is than the room between the anchors.
    const glm::vec2& GetSizeDelta() const { return sizeDelta; }
    void SetAnchorMin(const glm::vec2& value);
    void SetAnchorMax(const glm::vec2& value);
    void SetPivot(const glm::vec2& value);
    void SetAnchoredPosition(const glm::vec2& value);
    void SetSizeDelta(const glm::vec2& value);

    // The distances from the anchors to the edges: left and bottom, and right and top.
    glm::vec2 GetOffsetMin() const { return anchoredPosition - pivot * sizeDelta; }
    glm::vec2 GetOffsetMax() const { return anchoredPosition + (1.0f - pivot) * sizeDelta; }
    void SetOffsetMin(const glm::vec2& value);
    void SetOffsetMax(const glm::vec2& value);

    // Sets anchors, pivot, size and position by the short form that templates use: SetPlace("top 120").
    void SetPlace(std::string_view text);

    const glm::vec2& GetSize() const { return size; }
    // Changes the size without moving the anchors; axis 0 is the width.
    void SetSize(int axis, float value);
    // The rectangle in its own space, whose origin is the pivot.
    Rect GetRect() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    // Lower left, upper left, upper right, lower right.
    std::array<glm::vec3, 4> GetWorldCorners() const;
    // The parent's rectangle, or null when it has none.
    RectTransform* GetParentRect() const;

    // Changes the anchored position, too.
    void SetLocalPosition(const glm::vec3& value) override;

    // Used by the layout system: true while the layout from here down is queued.
    bool waitsForLayout = false;

    void OnEnabled() override;
    void OnDisabled() override;
    void FieldsSet() override;

protected:
    void FollowParent() override { Follow(); }

private:
    // Updates this rectangle and, if needed, those below. Calls OnRectSizeChanged() where the size changed.
    void Follow(bool withChildren = false);
    struct Resized {
        RectTransform* rect;
        bool isWidthNew;
    };
    void Follow(bool withChildren, std::vector<Resized>& resized);

    RectPlace place;
    glm::vec2 anchorMin{0.5f, 0.5f};
    glm::vec2 anchorMax{0.5f, 0.5f};
    glm::vec2 pivot{0.5f, 0.5f};
    glm::vec2 anchoredPosition{0};
    glm::vec2 sizeDelta{100, 100};
    glm::vec2 size{0};
    // The last computed position. If a template sets a different one, anchoredPosition changes with it.
    glm::vec2 placed{0};
    glm::vec2 lastPivot{0.5f, 0.5f};

    ENGINE_CLASS(RectTransform, (Transform),
                 (place, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta, placed))
};

// The box around a rectangle in another transform's space.
Rect GetBounds(const RectTransform& rect, const Transform& space);

}  // namespace engine
