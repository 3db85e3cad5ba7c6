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
    bool IsDragging() const { return pointer.has_value(); }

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

private:
    // In the viewport's space. The content's is at least as large as the view.
    struct Bounds {
        Rect view;
        Rect content;

        // How far the content, moved by so much, would have to go back to cover the view.
        float GetWayBack(int axis, float moved = 0) const;
    };

    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    Bounds GetBounds() const;
    // Brings the content's layout up to date before.
    bool HasContent();
    void MoveTo(const glm::vec2& position);
    // One axis of the content's own movement.
    float Glide(int axis, float position, float wayBack, float seconds);
    void TellChange();

    Ref<RectTransform> content;
    Ref<RectTransform> viewport;
    glm::vec2 velocity{0};
    std::optional<int> pointer;  // that drags
    glm::vec2 pointerStart{0};   // in the viewport's space
    glm::vec2 contentStart{0};
    glm::vec2 lastPosition{0};   // of the content, in the last frame
    std::optional<Bounds> seen;  // what valueChanged has told

    ENGINE_CLASS(ScrollView,
                 (RectComponent, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler,
                  IScrollHandler),
                 (content, viewport, horizontal, vertical, elasticity, inertia, decelerationRate,
                  scrollSensitivity, StopMovement))
};

}  // namespace engine
