/*
 * Turns the settings of timeline clips into tweens of opacity, scale or anchored position. Each
 * CreateTween() builds a tween to the end value and passes it to Begin() with the start value. For
 * moves, FindPosition() first resolves an edge to a point through FindPlace() and KeepLine().
 */
#include "ui/timeline/Clips.h"

#include "engine/canvas/Canvas.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui::timeline {

template <>
ENGINE_TYPE(AlphaClip);
template <>
ENGINE_TYPE(ScaleClip);
template <>
ENGINE_TYPE(PlaceClip);
ENGINE_TYPE(FadeTween);
ENGINE_TYPE(ScaleTween);
ENGINE_TYPE(MoveAnchorTween);

engine::Tween FadeTween::CreateTween(float duration) {
    return Begin(engine::TweenAlpha(animatedComponent, endValue, duration), startValue, false);
}

engine::Tween ScaleTween::CreateTween(float duration) {
    if (useFloat) {
        // Overwrites both vectors with uniform scales.
        startValue = glm::vec3(startScale);
        endValue = glm::vec3(endScale);
    }
    return Begin(engine::TweenScale(animatedComponent, endValue, duration), startValue, isRelative);
}

engine::Tween MoveAnchorTween::CreateTween(float duration) {
    // Both ends are worked out once, from where the object is now.
    const glm::vec2 start = FindPosition(edgeStart, startValue), end = FindPosition(edgeEnd, endValue);
    return Begin(engine::TweenAnchoredPosition(animatedComponent, end, duration, needSnap), start,
                 isRelative);
}

glm::vec2 MoveAnchorTween::KeepLine(Edge edge, glm::vec2 place) const {
    const glm::vec3 present = animatedComponent->GetPosition();
    // Moves to the left or right keep the height, moves up or down keep the horizontal place.
    if (edge == Edge::left || edge == Edge::right) place.y = present.y;
    if (edge == Edge::up || edge == Edge::down) place.x = present.x;
    return place;
}

glm::vec2 MoveAnchorTween::FindPlace(Edge edge) const {
    const engine::RectTransform& rect = *animatedComponent;
    const auto* canvas = rect.GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    if (!canvas) return rect.GetPosition();
    const auto corners = canvas->GetRootCanvas().GetRect().GetWorldCorners();
    const glm::vec2 low = corners[0], high = corners[2], middle = (low + high) * 0.5f;
    // Half the size is added beyond the border: with the border at 0 and a scaled width of 100,
    // left gives x = -50.
    const glm::vec2 half = rect.GetSizeDelta() * glm::vec2(rect.GetScale()) * 0.5f;
    switch (edge) {
        case Edge::left:
            return KeepLine(edge, {low.x - half.x, 0});
        case Edge::right:
            return KeepLine(edge, {high.x + half.x, 0});
        case Edge::up:
            return KeepLine(edge, {0, high.y + half.y});
        case Edge::down:
            return KeepLine(edge, {0, low.y - half.y});
        case Edge::centerOfCanvas:
            return middle;
        case Edge::centerOfLine:
            // Keeps the line of whichever end names a side: coming from the left, y stays and x
            // goes to the middle.
            return KeepLine(edgeEnd, KeepLine(edgeStart, middle));
        default:
            return rect.GetPosition();
    }
}

glm::vec2 MoveAnchorTween::FindPosition(Edge edge, const glm::vec2& value) const {
    if (edge == Edge::none) return value;
    const engine::RectTransform& rect = *animatedComponent;
    const engine::RectTransform* parent = rect.GetParentRect();
    const glm::vec3 place(FindPlace(edge), rect.GetPosition().z);
    const glm::vec3 local = parent ? parent->ToLocal(place) : place;
    // Adds the offset in the parent's space, whatever the anchors are. With an anchored x of 10, a
    // local x of 110 and a goal of 60, the result is -40.
    return rect.GetAnchoredPosition() + glm::vec2(local - rect.GetLocalPosition());
}

void MoveAnchorTween::OnStartTween() {
    if (turnOfHidenObject) foundation::SetActiveIfNot(animatedObject.Get(), true);
}

void MoveAnchorTween::OnCompleteTween() {
    // Relies on the four sides being neighbours in Edge. Only an object that ends beyond a side is
    // hidden.
    const bool isOutside = edgeEnd >= Edge::left && edgeEnd <= Edge::down;
    if (turnOfHidenObject && isOutside) foundation::SetActiveIfNot(animatedObject.Get(), false);
}

}  // namespace ui::timeline
