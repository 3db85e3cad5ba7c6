#pragma once

#include <optional>

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"

namespace engine {

// Lets the player drag its content. A released content keeps scrolling with inertia, and a spring pulls it
// back if it was dragged past an end.
class ScrollView : public RectComponent,
                   public IPotentialDragHandler,
                   public IBeginDragHandler,
                   public IDragHandler,
                   public IEndDragHandler,
                   public IScrollHandler {
public:
    // Without content nothing moves.
    RectTransform* GetContent() const { return content.Get(); }
    void SetContent(RectTransform* value) { content = value; }
    // The rectangle that shows the content: that of this object, unless another is set.
    RectTransform& GetViewport() const { return viewport ? *viewport : GetRect(); }
    void SetViewport(RectTransform* value) { viewport = value; }

    // 0 shows the content's left and lower end, 1 the right and upper one.
    glm::vec2 GetNormalisedPosition() const;
    void SetNormalisedPosition(const glm::vec2& value);
    // Axis 0 is the horizontal one.
    void SetNormalisedPosition(int axis, float value);
    // Raised with the normalised position, once in each frame in which the content moves or a size changes.
    Event<const glm::vec2&> valueChanged;

    // In units per second.
    const glm::vec2& GetVelocity() const { return velocity; }
    void SetVelocity(const glm::vec2& value) { velocity = value; }
    void StopMovement() { velocity = {0, 0}; }
    // Whether the content moves by itself, fast enough to be noticed.
    virtual bool IsMoving() const;
    bool IsDragging() const { return pointer.has_value(); }
    // Whether a finger holds the content, even without moving. Then the content doesn't move by itself.
    bool IsTouched() const;

    bool horizontal = true;
    bool vertical = true;
    // Seconds in which the spring pulls the content back.
    float elasticity = 0.1f;
    bool inertia = true;
    // The part of the speed that is left after a second.
    float decelerationRate = 0.135f;
    // Units per step of the wheel.
    float scrollSensitivity = 100;

    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

    void OnEnabled() override { seen.reset(); }
    void OnLateUpdate() override;
    void OnDisabled() override;

protected:
    // The view, and the lower and upper ends of the content, in the viewport's space. Free space in the view
    // counts as content. Both ends are stored, because a length would be inexact for long content.
    struct Bounds {
        Rect view;
        glm::vec2 low{0}, high{0};

        // Returns how far the content must go back to cover the view, after it was moved by "moved".
        float GetWayBack(int axis, float moved = 0) const;
    };

    virtual Bounds GetBounds() const;
    // Called after each movement and before valueChanged, so that derived classes can adjust the content.
    virtual void FollowContent() {}
    // Raises valueChanged in this frame, even if neither size nor position has changed.
    void MarkChanged() { isChanged = true; }
    // Moves the content without affecting its velocity.
    void Shift(const glm::vec2& way);
    // Updates the layout of the content. Returns false if there is no content.
    bool HasContent();
    void MoveTo(const glm::vec2& position);
    // The last position of the finger, in the viewport's space.
    const glm::vec2& GetFinger() const { return finger; }

private:
    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    // Applies inertia or the spring on one axis, and returns the new position.
    float Glide(int axis, float position, float wayBack, float seconds);
    void TellChange();

    Ref<RectTransform> content;
    Ref<RectTransform> viewport;
    glm::vec2 velocity{0};
    std::optional<int> pointer;  // finger that drags the content
    std::optional<int> touch;    // finger that was pressed last
    glm::vec2 finger{0};
    glm::vec2 lastPosition{0};   // of the content, in the last frame
    std::optional<Bounds> seen;  // the bounds when valueChanged was last raised
    bool isChanged = false;

    ENGINE_CLASS(ScrollView,
                 (RectComponent, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler,
                  IScrollHandler),
                 (content, viewport, horizontal, vertical, elasticity, inertia, decelerationRate,
                  scrollSensitivity, StopMovement))
};

}  // namespace engine
