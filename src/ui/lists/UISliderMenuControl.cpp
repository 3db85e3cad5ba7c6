/*
 * Moves a sheet between a high and a low position by drag, flick or tap. OnPointerDown() either
 * hands the touch to buttons beneath the hit box or begins to track a finger. OnUpdate() then
 * moves the sheet and measures the speed, and OnPointerUp() lets Settle() choose the end, to which
 * Toggle() animates. New presses and drags are ignored during that animation. Drag() and Settle()
 * rely on the positions calculated by Place(), so it has to run before them.
 */
#include "ui/lists/UISliderMenuControl.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/EventSystem.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

ENGINE_TYPE(UISliderMenuControl);

namespace {

constexpr int MaxFinger = 5;
// The longest press, in seconds of clickTimer, that still counts as a tap.
constexpr float ButtonClickTimeout = 0.95f;

const engine::RectTransform& GetRootRect(const engine::SceneObject& object) {
    return object.FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo)->GetRootCanvas().GetRect();
}

}  // namespace

void UISliderMenuControl::SetPositions(float high, float low) {
    highPosition = high;
    lowPosition = low;
    // Half the way between both positions: 200 for 0 and -400. Settle() changes the state once the
    // sheet has been dragged further than this.
    threshold = std::abs(low - high) * 0.5f;
    Place();
}

void UISliderMenuControl::Place() {
    const engine::RectTransform& parent = *movingRoot->GetParentRect();
    // The canvas's lower edge, as an anchored position.
    const glm::vec3 edge = parent.ToLocal(GetRootRect(movingRoot->GetSceneObject()).GetWorldCorners()[0]);
    // Anchored positions count from the anchor, local ones here from the parent's centre. In a
    // parent 1000 high, an anchor at 0 lies at -500, so an edge at -500 becomes the anchored
    // position 0.
    const float anchor = parent.GetSize().y * (movingRoot->GetAnchorMin().y - 0.5f);
    calculatedLowPosition = {movingRoot->GetAnchoredPosition().x, edge.y - anchor + lowPosition};
    calculatedHighPosition = {0, highPosition};
    state = isLowOnStart ? State::low : State::hight;
    movingRoot->SetAnchoredPosition(isLowOnStart ? calculatedLowPosition : calculatedHighPosition);
}

bool UISliderMenuControl::IsInside(const engine::RectTransform& rect, const glm::vec2& point) const {
    return engine::ContainsScreenPoint(rect, point, RectTransformExtension::FindCamera(GetSceneObject()));
}

// Returns nothing if the point is outside all inner button areas. An empty list means that it is
// inside one but no handler was found; callers still treat the touch as taken by the buttons.
template <class Handler>
std::optional<UISliderMenuControl::Targets> UISliderMenuControl::FindBelow(
    const engine::PointerEvent& event) const {
    std::optional<Targets> targets;
    for (const auto& rect : innerButtonRects) {
        if (!IsInside(*rect, event.position)) continue;
        if (!targets) targets.emplace();
        // Switched off during the raycast, so that the hit box doesn't show up among the hits.
        selfHitBox->SetEnabled(false);
        const auto hits = engine::Engine::Get().eventSystem.RaycastAll(event);
        selfHitBox->SetEnabled(true);
        for (const engine::PointerHit& hit : hits) {
            engine::SceneObject* target = engine::FindHandler<Handler>(hit.object.Get());
            // The sheet handles pointers itself, and would otherwise be found as its own target.
            if (!target || target == &GetSceneObject()) continue;
            targets->emplace_back(target);
            break;
        }
    }
    return targets;
}

glm::vec2 UISliderMenuControl::ToCanvas(const glm::vec2& point) const {
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    return engine::ScreenPointToLocal(GetRootRect(GetSceneObject()), point, camera).value_or(glm::vec2(0));
}

void UISliderMenuControl::OnPointerDown(engine::PointerEvent& event) {
    if (positionAnimation.IsActive()) return;
    const bool isFree = !finger || finger == event.pointer;
    if (isFree && event.pointer >= 0 && event.pointer < MaxFinger) {
        if (clickTimer <= ButtonClickTimeout && IsInside(GetRect(), event.position)) {
            // The sheet doesn't track this finger, so a touch that begins on a button never drags
            // it.
            if (const auto below = FindBelow<engine::IPointerDownHandler>(event)) {
                buttonFinger = event.pointer;
                pressed = *below;
                for (const auto& target : pressed)
                    engine::CallHandlers(target.Get(), &engine::IPointerDownHandler::OnPointerDown, event);
                return;
            }
        }
        finger = event.pointer;
        startScreenPosition = previousScreenPosition = event.position;
        previousPosition = ToCanvas(event.position);
        speed = 0;
    }
    clickTimer = 0;
    isSwipe = false;
}

void UISliderMenuControl::OnUpdate() {
    if (!finger || positionAnimation.IsActive()) return;
    const engine::Engine& engine = engine::Engine::Get();
    glm::vec2 point = engine.input.GetPosition();
    for (const engine::Touch& touch : engine.input.GetTouches()) {
        if (touch.finger != finger) continue;
        point = touch.position;
        if (touch.delta != glm::vec2(0)) Drag(point);
        clickTimer += engine.time.frame;
        // Stays true once set, so a finger that returns to its start doesn't produce a tap.
        isSwipe |= engine.eventSystem.IsDrag(startScreenPosition, point);
    }
    // Converted from pixels to units, so that the speed doesn't depend on the screen's resolution.
    const float way =
        glm::distance(point, std::exchange(previousScreenPosition, point)) / engine::GetPixelsPerUnit();
    // The newest value has a weight of 20 times the frame time: a third at 60 frames per second,
    // and all of it from 0.05 seconds on.
    const float seconds = engine.time.unscaledFrame;
    // A moving average, because the finger may not have moved in the last frame of a flick.
    if (seconds > 0) speed += (way / seconds - speed) * std::min(seconds * 20, 1.0f);
}

void UISliderMenuControl::Drag(const glm::vec2& point) {
    const glm::vec2 position = ToCanvas(point);
    // Updated even if the sheet is held at an end, so it follows at once when the finger turns
    // back.
    const glm::vec2 way = position - std::exchange(previousPosition, position);
    const glm::vec2 next =
        movingRoot->GetAnchoredPosition() + glm::vec2(blockX ? 0 : way.x, blockY ? 0 : way.y);
    if (next.y < calculatedLowPosition.y)
        movingRoot->SetAnchoredPosition(calculatedLowPosition);
    else if (next.y > calculatedHighPosition.y)
        movingRoot->SetAnchoredPosition(calculatedHighPosition);
    else
        movingRoot->SetAnchoredPosition(next);
}

// Passes the release on to the buttons, as if the sheet didn't cover them.
void UISliderMenuControl::ReleaseButtons(engine::PointerEvent& event) {
    // The targets are kept until the end, because a click needs a button that was pressed and is
    // still under the finger.
    buttonFinger.reset();
    for (const auto& target : pressed)
        engine::CallHandlers(target.Get(), &engine::IPointerUpHandler::OnPointerUp, event);
    for (const auto& target : FindBelow<engine::IPointerClickHandler>(event).value_or(Targets()))
        if (std::ranges::find(pressed, target) != pressed.end())
            engine::CallHandlers(target.Get(), &engine::IPointerClickHandler::OnPointerClick, event);
    pressed.clear();
}

void UISliderMenuControl::OnPointerUp(engine::PointerEvent& event) {
    if (buttonFinger == event.pointer) return ReleaseButtons(event);
    if (positionAnimation.IsActive() || finger != event.pointer) return;
    // Comes before Settle(): if the tap already toggles the sheet, the running animation makes the
    // second Toggle() return at once.
    if (clickTimer <= ButtonClickTimeout && !isSwipe && IsInside(GetRect(), event.position)) Tap(event);
    Settle(event.position);
    finger.reset();
    isSwipe = false;
    clickTimer = 0;
}

void UISliderMenuControl::Tap(engine::PointerEvent& event) {
    if (const auto below = FindBelow<engine::IPointerClickHandler>(event)) {
        for (const auto& target : *below)
            engine::CallHandlers(target.Get(), &engine::IPointerClickHandler::OnPointerClick, event);
        return;
    }
    onClick();
    if (needCloseOnClick) Toggle(false);
}

void UISliderMenuControl::Settle(const glm::vec2& point) {
    const float place = movingRoot->GetAnchoredPosition().y;
    const bool isHigh = state == State::hight;
    // With positions 0 and -400, a high sheet is past the middle at -250, and a low one at -150.
    const bool isPast =
        isHigh ? place < calculatedHighPosition.y - threshold : place >= calculatedLowPosition.y + threshold;
    if (isPast) return Toggle(false);
    const float way = point.y - startScreenPosition.y;
    // A slow release returns the sheet to where it was. A fast one changes its state if the finger
    // has moved towards the other end, such as down from the high position.
    Toggle(speed < speedThreshold || (isHigh ? way >= 0 : way <= 0));
}

// Changes to the other state, or with "reverse" goes back to the present one, which is quicker.
// The event for the reached position is raised in both cases.
void UISliderMenuControl::Toggle(bool reverse) {
    if (positionAnimation.IsActive()) return;
    const bool becomesHigh = (state == State::low) != reverse;
    const float seconds = reverse ? 0.2f : 0.6f;
    // Set when the animation starts, not when it ends.
    state = becomesHigh ? State::hight : State::low;
    positionAnimation = engine::TweenAnchoredPosition(
                            movingRoot, becomesHigh ? calculatedHighPosition : calculatedLowPosition, seconds)
                            .SetEase(reverse ? engine::Ease::InCirc : engine::Ease::OutCubic)
                            .OnComplete(this, [this, becomesHigh] {
                                // Cleared before the event, so that a handler can call Toggle()
                                // again right away.
                                positionAnimation = {};
                                becomesHigh ? onHightPosition() : onLowPosition();
                            });
}

}  // namespace ui
