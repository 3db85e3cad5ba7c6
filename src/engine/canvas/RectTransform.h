#pragma once

#include <array>
#include <glm/vec2.hpp>

#include "engine/graphics/Rect.h"
#include "engine/scene/Transform.h"

namespace engine {

struct Data;
class DataReader;
class RectTransform;

// How a template places a rectangle in one text; what the words mean stands in RectTransform.cpp.
struct RectPlace {
    void ReadData(const Data& data, DataReader& reader);
    static void Apply(const Data& data, RectTransform& rect);
};

// The transform of everything in an interface: a rectangle, held at anchors in its parent's. The pivot is the
// origin of its own space. Sizes and places are right at any moment, also inside the call that changes them.
class RectTransform : public Transform {
public:
    // Fractions of the parent's rectangle.
    const glm::vec2& GetAnchorMin() const { return anchorMin; }
    const glm::vec2& GetAnchorMax() const { return anchorMax; }
    // A fraction of the own one.
    const glm::vec2& GetPivot() const { return pivot; }
    // From the pivot's place between the anchors.
    const glm::vec2& GetAnchoredPosition() const { return anchoredPosition; }
    // How much larger the rectangle is than the room between the anchors.
    const glm::vec2& GetSizeDelta() const { return sizeDelta; }
    void SetAnchorMin(const glm::vec2& value);
    void SetAnchorMax(const glm::vec2& value);
    void SetPivot(const glm::vec2& value);
    void SetAnchoredPosition(const glm::vec2& value);
    void SetSizeDelta(const glm::vec2& value);

    // From the anchors to the edges: the lower left ones and the upper right ones.
    glm::vec2 GetOffsetMin() const { return anchoredPosition - pivot * sizeDelta; }
    glm::vec2 GetOffsetMax() const { return anchoredPosition + (1.0f - pivot) * sizeDelta; }
    void SetOffsetMin(const glm::vec2& value);
    void SetOffsetMax(const glm::vec2& value);

    // Anchors, pivot, size and place by their short text, as "rect" in a template: SetPlace("top 120").
    void SetPlace(std::string_view text);

    const glm::vec2& GetSize() const { return size; }
    // With the present anchors; axis 0 is the width.
    void SetSize(int axis, float value);
    // In the own space.
    Rect GetRect() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    // Lower left, upper left, upper right, lower right.
    std::array<glm::vec3, 4> GetWorldCorners() const;
    // The nearest rectangle above, when that is the parent.
    RectTransform* GetParentRect() const;

    // Moves the anchored position.
    void SetLocalPosition(const glm::vec3& value) override;

    // Kept by the layout: from here down it will be made again.
    bool waitsForLayout = false;

    void OnEnabled() override;
    void OnDisabled() override;
    void FieldsSet() override;

protected:
    void FollowParent() override { Follow(); }

private:
    // Computes size and place here and, where it matters, below; then tells who has another size.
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
    // The position that these gave last. Data that writes another one moves the anchored position.
    glm::vec2 placed{0};
    glm::vec2 lastPivot{0.5f, 0.5f};

    ENGINE_CLASS(RectTransform, (Transform),
                 (place, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta, placed))
};

// The box around a rectangle in another transform's space.
Rect GetBounds(const RectTransform& rect, const Transform& space);

}  // namespace engine
