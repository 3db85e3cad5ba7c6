#include "engine/scroll/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/input/ScreenPoints.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/scroll/Motion.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(ScrollView);

namespace {

// Less than this many units is no movement: the rounding of a view that moves itself stays below it.
constexpr float still = 0.01f;
constexpr float leastSpeed = 1;

bool IsClose(const glm::vec2& a, const glm::vec2& b) {
    return std::abs(a.x - b.x) < still && std::abs(a.y - b.y) < still;
}
bool IsClose(const Rect& a, const Rect& b) {
    return IsClose(a.GetPosition(), b.GetPosition()) && IsClose(a.GetSize(), b.GetSize());
}

}  // namespace

ScrollView::Bounds ScrollView::GetBounds() const {
    const RectTransform& shown = GetViewport();
    const Rect view = shown.GetRect();
    if (!content) return {view, view};
    Rect all = engine::GetBounds(*content, shown);
    // What is smaller than the view has its free room where the pivot says.
    const glm::vec2 free = glm::max(view.GetSize() - all.GetSize(), glm::vec2(0));
    const glm::vec2 low = all.GetPosition() - free * content->GetPivot();
    return {view, {low.x, low.y, all.width + free.x, all.height + free.y}};
}

float ScrollView::Bounds::GetWayBack(int axis, float moved) const {
    const float before = view.GetPosition()[axis] - content.GetPosition()[axis] - moved;
    if (before < 0) return before;
    return std::max(before + view.GetSize()[axis] - content.GetSize()[axis], 0.0f);
}

glm::vec2 ScrollView::GetNormalisedPosition() const {
    const Bounds bounds = GetBounds();
    const glm::vec2 before = bounds.view.GetPosition() - bounds.content.GetPosition();
    const glm::vec2 hidden = bounds.content.GetSize() - bounds.view.GetSize();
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
    const float hidden = bounds.content.GetSize()[axis] - bounds.view.GetSize()[axis];
    const float way = bounds.view.GetPosition()[axis] - value * hidden - bounds.content.GetPosition()[axis];
    if (std::abs(way) < still) return;
    glm::vec2 position = content->GetAnchoredPosition();
    position[axis] += way;
    content->SetAnchoredPosition(position);
    velocity[axis] = 0;
}

bool ScrollView::HasContent() {
    if (content) FinishLayout(*content);
    // What hears of the new sizes may have taken it away.
    return static_cast<bool>(content);
}

void ScrollView::MoveTo(const glm::vec2& position) {
    glm::vec2 next = content->GetAnchoredPosition();
    for (const int axis : {0, 1})
        if (Scrolls(axis)) next[axis] = position[axis];
    if (next != content->GetAnchoredPosition()) content->SetAnchoredPosition(next);
}

void ScrollView::OnPotentialDrag(PointerEvent& event) {
    if (event.button == PointerButton::Primary) StopMovement();
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    if (event.button != PointerButton::Primary || !content) return;
    const auto local = ScreenPointToLocal(GetViewport(), event.position, event.pressCamera.Get());
    if (!local) return;
    // The last finger leads.
    pointer = event.pointer;
    pointerStart = *local;
    contentStart = content->GetAnchoredPosition();
}

void ScrollView::OnDrag(PointerEvent& event) {
    // The finger that led may be gone.
    if (!pointer) return OnBeginDrag(event);
    if (pointer != event.pointer || !content) return;
    const auto local = ScreenPointToLocal(GetViewport(), event.position, event.pressCamera.Get());
    if (!local) return;
    const Bounds bounds = GetBounds();
    glm::vec2 position = contentStart + *local - pointerStart;
    for (const int axis : {0, 1}) {
        const float back = bounds.GetWayBack(axis, position[axis] - content->GetAnchoredPosition()[axis]);
        if (back != 0) position[axis] += back - RubberDelta(back, bounds.view.GetSize()[axis]);
    }
    MoveTo(position);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (pointer == event.pointer) pointer.reset();
}

void ScrollView::OnScroll(PointerEvent& event) {
    if (!content) return;
    glm::vec2 turned(event.scrollDelta.x, -event.scrollDelta.y);
    // The common wheel also moves what only goes sideways.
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
    if (!pointer) {
        const Bounds bounds = GetBounds();
        for (const int axis : {0, 1})
            if (Scrolls(axis)) position[axis] = Glide(axis, position[axis], bounds.GetWayBack(axis), seconds);
        MoveTo(position);
    } else if (inertia && seconds > 0) {
        // A running mean, so that the last frame of a drag doesn't decide alone.
        const glm::vec2 speed = (position - lastPosition) / seconds;
        velocity += (speed - velocity) * std::min(seconds * 10, 1.0f);
    }
    lastPosition = position;
    TellChange();
}

void ScrollView::TellChange() {
    const Bounds now = GetBounds();
    const bool isFirst = !seen;
    if (seen && IsClose(seen->view, now.view) && IsClose(seen->content, now.content)) return;
    seen = now;
    if (!isFirst) valueChanged(GetNormalisedPosition());
}

void ScrollView::OnDisabled() {
    StopMovement();
    pointer.reset();
}

}  // namespace engine
