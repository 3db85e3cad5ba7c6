#pragma once

#include <optional>

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"

namespace engine {

// Moves its content with the pointer. Let go, the content glides on, and a spring pulls it back
// where it was dragged past an end.
class ScrollView : public RectComponent,
                   public IPotentialDragHandler,
                   public IBeginDragHandler,
                   public IDragHandler,
                   public IEndDragHandler,
                   public IScrollHandler {
public:
    // Without one nothing moves.
    RectTransform* GetContent() const { return content.Get(); }
    void SetContent(RectTransform* value) { content = value; }
    // What shows the content: the own rectangle when there is no other.
    RectTransform& GetViewport() const { return viewport ? *viewport : GetRect(); }
    void SetViewport(RectTransform* value) { viewport = value; }

    // 0 shows the content's left and lower end, 1 the right and upper one.
    glm::vec2 GetNormalisedPosition() const;
    void SetNormalisedPosition(const glm::vec2& value);
    // Axis 0 goes to the right.
    void SetNormalisedPosition(int axis, float value);
    // With the normalised position, once in each frame in which the content moves or a size changes.
    Event<const glm::vec2&> valueChanged;

    // Units for each second.
    const glm::vec2& GetVelocity() const { return velocity; }
    void SetVelocity(const glm::vec2& value) { velocity = value; }
    void StopMovement() { velocity = {0, 0}; }
    // By itself, fast enough to be seen.
    virtual bool IsMoving() const;
    bool IsDragging() const { return pointer.has_value(); }
    // A finger holds it, also one that only rests. Nothing moves by itself then.
    bool IsTouched() const;

    bool horizontal = true;
    bool vertical = true;
    // How many seconds the spring takes.
    float elasticity = 0.1f;
    bool inertia = true;
    // What is left of the speed after a second of gliding.
    float decelerationRate = 0.135f;
    // Units for each step of the wheel.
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
    // In the viewport's space. The content's ends are at least as far apart as the view's; both are told, so
    // that each is exact however long the content is.
    struct Bounds {
        Rect view;
        glm::vec2 low{0}, high{0};

        // How far the content, moved by so much, would have to go back to cover the view.
        float GetWayBack(int axis, float moved = 0) const;
    };

    virtual Bounds GetBounds() const;
    // After each movement and before valueChanged: what lies in the content can follow.
    virtual void FollowContent() {}
    // Has valueChanged told in this frame, also when neither size nor place is another one.
    void MarkChanged() { isChanged = true; }
    // Moves the content without that counting as speed.
    void Shift(const glm::vec2& way);
    // Brings the content's layout up to date before.
    bool HasContent();
    void MoveTo(const glm::vec2& position);
    // Where the last finger was seen, in the viewport's space.
    const glm::vec2& GetFinger() const { return finger; }

private:
    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    // One axis of the content's own movement.
    float Glide(int axis, float position, float wayBack, float seconds);
    void TellChange();

    Ref<RectTransform> content;
    Ref<RectTransform> viewport;
    glm::vec2 velocity{0};
    std::optional<int> pointer;  // that drags
    std::optional<int> touch;    // that was pressed last
    glm::vec2 finger{0};
    glm::vec2 lastPosition{0};   // of the content, in the last frame
    std::optional<Bounds> seen;  // what valueChanged has told
    bool isChanged = false;

    ENGINE_CLASS(ScrollView,
                 (RectComponent, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler,
                  IScrollHandler),
                 (content, viewport, horizontal, vertical, elasticity, inertia, decelerationRate,
                  scrollSensitivity, StopMovement))
};

}  // namespace engine
