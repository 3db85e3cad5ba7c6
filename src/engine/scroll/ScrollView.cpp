#include "engine/scroll/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenPoints.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/scroll/Motion.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(ScrollView);

namespace {

// Smaller distances don't count as movement: they are rounding errors that occur when the view itself moves.
constexpr float still = 0.01f;
constexpr float leastSpeed = 1;
// Slower scrolls can't be noticed, so IsMoving() ignores them.
constexpr float seenSpeed = 100;

bool IsClose(const glm::vec2& a, const glm::vec2& b) {
    return std::abs(a.x - b.x) < still && std::abs(a.y - b.y) < still;
}

}  // namespace

ScrollView::Bounds ScrollView::GetBounds() const {
    const RectTransform& shown = GetViewport();
    const Rect view = shown.GetRect();
    if (!content) return {view, view.GetPosition(), view.GetPosition() + view.GetSize()};
    const Rect all = engine::GetBounds(*content, shown);
    // If the content is smaller than the view, its pivot decides where the free space lies.
    const glm::vec2 free = glm::max(view.GetSize() - all.GetSize(), glm::vec2(0));
    const glm::vec2 low = all.GetPosition() - free * content->GetPivot();
    return {view, low, low + all.GetSize() + free};
}

float ScrollView::Bounds::GetWayBack(int axis, float moved) const {
    const float before = view.GetPosition()[axis] - low[axis] - moved;
    if (before < 0) return before;
    return std::max(view.GetPosition()[axis] + view.GetSize()[axis] - high[axis] - moved, 0.0f);
}

glm::vec2 ScrollView::GetNormalisedPosition() const {
    const Bounds bounds = GetBounds();
    const glm::vec2 before = bounds.view.GetPosition() - bounds.low;
    const glm::vec2 hidden = bounds.high - bounds.low - bounds.view.GetSize();
    const auto get = [&](int axis) {
        return hidden[axis] > still ? before[axis] / hidden[axis] : before[axis] > still ? 1.0f : 0.0f;
    };
    return {get(0), get(1)};
}

void ScrollView::SetNormalisedPosition(const glm::vec2& value) {
    SetNormalisedPosition(0, value.x);
    SetNormalisedPosition(1, value.y);
}

void ScrollView::SetNormalisedPosition(int axis, float value) {
    if (!HasContent()) return;
    const Bounds bounds = GetBounds();
    const float hidden = bounds.high[axis] - bounds.low[axis] - bounds.view.GetSize()[axis];
    const float way = bounds.view.GetPosition()[axis] - value * hidden - bounds.low[axis];
    if (std::abs(way) < still) return;
    glm::vec2 position = content->GetAnchoredPosition();
    position[axis] += way;
    content->SetAnchoredPosition(position);
    velocity[axis] = 0;
}

bool ScrollView::HasContent() {
    if (content) FinishLayout(*content);
    // OnRectSizeChanged() may have removed the content.
    return static_cast<bool>(content);
}

void ScrollView::MoveTo(const glm::vec2& position) {
    glm::vec2 next = content->GetAnchoredPosition();
    for (const int axis : {0, 1})
        if (Scrolls(axis)) next[axis] = position[axis];
    if (next != content->GetAnchoredPosition()) content->SetAnchoredPosition(next);
}

void ScrollView::Shift(const glm::vec2& way) {
    content->SetAnchoredPosition(content->GetAnchoredPosition() + way);
    lastPosition += way;
}

bool ScrollView::IsMoving() const { return glm::length(velocity) > seenSpeed; }

bool ScrollView::IsTouched() const {
    if (pointer) return true;
    return touch && std::ranges::any_of(Engine::Get().input.GetTouches(), [this](const Touch& other) {
               return other.finger == *touch && other.phase != TouchPhase::Ended;
           });
}

void ScrollView::OnPotentialDrag(PointerEvent& event) {
    if (event.button != PointerButton::Primary) return;
    // A tap that stops a moving list doesn't click anything in it. Buttons that lie over the view still work.
    const SceneObject* const pressed = event.clickTarget.Get();
    const bool isOver =
        pressed && pressed->IsBelow(GetSceneObject()) && !pressed->IsBelow(GetViewport().GetSceneObject());
    if (IsMoving() && !isOver) event.isEligibleForClick = false;
    StopMovement();
    // If another finger already drags the content, this one only takes over when it begins a drag.
    if (pointer) return;
    touch = event.pointer;
    if (const auto local = ScreenPointToLocal(GetViewport(), event.position, event.pressCamera.Get()))
        finger = *local;
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    if (event.button != PointerButton::Primary || !content) return;
    const auto local = ScreenPointToLocal(GetViewport(), event.position, event.pressCamera.Get());
    if (!local) return;
    // The finger that began its drag last moves the content.
    pointer = event.pointer;
    finger = *local;
}

void ScrollView::OnDrag(PointerEvent& event) {
    // If the finger that moved the content was lifted, this one takes over.
    if (!pointer) return OnBeginDrag(event);
    if (pointer != event.pointer || !content) return;
    const auto local = ScreenPointToLocal(GetViewport(), event.position, event.pressCamera.Get());
    if (!local) return;
    const glm::vec2 way = *local - finger;
    finger = *local;
    const Bounds bounds = GetBounds();
    glm::vec2 position = content->GetAnchoredPosition();
    for (const int axis : {0, 1}) {
        // Starts from the visible position, because the content may have changed during the drag.
        const float size = bounds.view.GetSize()[axis];
        const float seenBack = bounds.GetWayBack(axis);
        const float pulled = way[axis] + seenBack - RubberPull(seenBack, size);
        const float back = bounds.GetWayBack(axis, pulled);
        position[axis] += pulled + back - RubberDelta(back, size);
    }
    MoveTo(position);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (pointer == event.pointer) pointer.reset();
}

void ScrollView::OnScroll(PointerEvent& event) {
    if (!content) return;
    glm::vec2 turned(event.scrollDelta.x, -event.scrollDelta.y);
    // A vertical wheel also scrolls content that only moves horizontally.
    if (!vertical && turned.x == 0) turned.x = event.scrollDelta.y;
    MoveTo(content->GetAnchoredPosition() + turned * scrollSensitivity);
}

float ScrollView::Glide(int axis, float position, float wayBack, float seconds) {
    float& speed = velocity[axis];
    if (std::abs(wayBack) >= still) {
        position = SmoothDamp(position, position + wayBack, speed, elasticity, seconds);
        if (std::abs(speed) < leastSpeed) speed = 0;
        return position;
    }
    speed = inertia ? speed * std::pow(decelerationRate, seconds) : 0;
    if (std::abs(speed) < leastSpeed) speed = 0;
    return position + speed * seconds;
}

void ScrollView::OnLateUpdate() {
    if (!HasContent()) return;
    const float seconds = Engine::Get().time.unscaledFrame;
    glm::vec2 position = content->GetAnchoredPosition();
    if (pointer) {
        // A moving average, so that the speed doesn't depend on the last frame of a drag alone.
        if (inertia && seconds > 0) {
            const glm::vec2 speed = (position - lastPosition) / seconds;
            velocity += (speed - velocity) * std::min(seconds * 10, 1.0f);
        }
    } else if (!IsTouched()) {
        const Bounds bounds = GetBounds();
        for (const int axis : {0, 1})
            if (Scrolls(axis)) position[axis] = Glide(axis, position[axis], bounds.GetWayBack(axis), seconds);
        MoveTo(position);
    }
    lastPosition = position;
    FollowContent();
    TellChange();
}

void ScrollView::TellChange() {
    const Bounds now = GetBounds();
    const bool isNews = seen || isChanged;
    const bool isSame = seen && !isChanged && IsClose(seen->view.GetPosition(), now.view.GetPosition()) &&
                        IsClose(seen->view.GetSize(), now.view.GetSize()) && IsClose(seen->low, now.low) &&
                        IsClose(seen->high, now.high);
    if (isSame) return;
    seen = now;
    isChanged = false;
    if (isNews) valueChanged(GetNormalisedPosition());
}

void ScrollView::OnDisabled() {
    StopMovement();
    pointer.reset();
    touch.reset();
}

}  // namespace engine
