/*
 * Turns the touches, mouse buttons, wheel and typed keys of a frame into calls on the handlers of
 * scene objects. Each pointer keeps one PointerEvent in a map from press to release. Follow()
 * refreshes its position and hit, then hands it to Hover(), Press(), Move() and Release(), which
 * rely on the targets that Press() stored. A handler may disable the system in the middle of a
 * frame, so each step checks isEnabled again, and Run() ends by cancelling what is still down.
 */
#include "engine/input/EventSystem.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/input/Raycasters.h"
#include "engine/input/ScreenPoints.h"

namespace engine {

namespace {

PointerButton GetButton(int pointer) {
    if (pointer >= 0) return PointerButton::Primary;
    return pointer == -1 ? PointerButton::Secondary : PointerButton::Middle;
}

bool Has(const std::vector<Ref<SceneObject>>& objects, const Ref<SceneObject>& object) {
    return std::ranges::find(objects, object) != objects.end();
}

}  // namespace

void TellCalled(const std::type_info& handler, const SceneObject& object) {
    Engine::Get().eventSystem.called(handler, object);
}

void EventSystem::Run(const Input& input) {
    PassTyped(input);
    for (const Touch& touch : input.GetTouches()) Follow(touch);
    for (const Touch& button : input.GetButtons()) Follow(button);
    PassWheel(input);
    if (!isEnabled) LetGo();
}

std::vector<PointerHit> EventSystem::RaycastAll(const PointerEvent& event) const {
    return FindHits(event.position);
}

void EventSystem::LookUnder(PointerEvent& event) const {
    const auto hits = RaycastAll(event);
    event.hit = hits.empty() ? PointerHit() : hits.front();
}

void EventSystem::Follow(const Touch& touch) {
    if (!isEnabled) return;
    // A new press replaces any event left under this number, so that no old target or drag flag
    // carries over.
    if (touch.phase == TouchPhase::Began)
        pointers.insert_or_assign(touch.finger,
                                  PointerEvent{.pointer = touch.finger, .button = GetButton(touch.finger)});
    // A pointer has no entry if it went down while the system was disabled or if LetGo() dropped
    // it. It is then ignored until its next press.
    const auto found = pointers.find(touch.finger);
    if (found == pointers.end()) return;
    PointerEvent& event = found->second;
    event.position = touch.position;
    event.delta = touch.delta;
    LookUnder(event);
    Hover(event, event.hit.object.Get());
    if (touch.phase == TouchPhase::Began) Press(event);
    if (touch.phase == TouchPhase::Moved) Move(event, touch.first);
    if (touch.phase != TouchPhase::Ended) return;
    Release(event);
    Hover(event, nullptr);
    pointers.erase(found);
}

// The targets are fixed here for the whole press and may differ. For a button in a draggable list,
// the button is pressed and clicked while the list is dragged.
void EventSystem::Press(PointerEvent& event) {
    SceneObject* const hit = event.hit.object.Get();
    event.pressPosition = event.position;
    event.pressCamera = event.hit.camera;
    event.isEligibleForClick = true;
    event.pressTarget = FindHandler<IPointerDownHandler>(hit);
    event.clickTarget = FindHandler<IPointerClickHandler>(hit);
    event.dragTarget = FindHandler<IDragHandler>(hit);
    // Deselects before the handlers run, so that OnPointerDown() can select a new object and keep
    // it selected.
    if (selected != FindHandler<ISelectionHandler>(hit)) Select(nullptr);
    CallHandlers(event.pressTarget.Get(), &IPointerDownHandler::OnPointerDown, event);
    CallHandlers(event.dragTarget.Get(), &IPotentialDragHandler::OnPotentialDrag, event);
    // A handler above may have cleared isEligibleForClick to take the press back.
    if (!event.isEligibleForClick) LetGoOfPressed(event);
}

// An object that is both pressed and dragged stays pressed until Release(). Otherwise the target
// is cleared, so that Release() doesn't call OnPointerUp() a second time.
void EventSystem::LetGoOfPressed(PointerEvent& event) {
    if (event.pressTarget == event.dragTarget) return;
    CallHandlers(event.pressTarget.Get(), &IPointerUpHandler::OnPointerUp, event);
    event.pressTarget = nullptr;
}

bool EventSystem::IsDrag(const glm::vec2& from, const glm::vec2& to) const {
    // At 2 pixels per unit, a threshold of 23 is reached at exactly 46 pixels.
    return glm::distance(from, to) / GetPixelsPerUnit() >= dragThreshold;
}

void EventSystem::Move(PointerEvent& event, const glm::vec2& first) {
    if (!event.dragTarget) return;
    if (!event.isDragging) {
        if (event.useDragThreshold && !IsDrag(event.pressPosition, event.position)) return;
        event.isDragging = true;
        // Begins the drag at the pointer's first position in this frame. The last may be the end of a swipe.
        const glm::vec2 place = std::exchange(event.position, first);
        // The whole way shows in which direction the finger drags. In a single frame it may only have
        // trembled.
        const glm::vec2 delta = std::exchange(event.delta, place - event.pressPosition);
        // Say a press at x = 100 was at 105 in the last frame and now moves to 110 and 160.
        // OnBeginDrag() gets position 110 and delta 60, then OnDrag() gets 160 and 55.
        CallHandlers(event.dragTarget.Get(), &IBeginDragHandler::OnBeginDrag, event);
        event.position = place;
        event.delta = delta;
        LetGoOfPressed(event);
        // An object that handles both clicks and drags can still be clicked after a drag.
        if (event.clickTarget != event.dragTarget) event.isEligibleForClick = false;
    }
    CallHandlers(event.dragTarget.Get(), &IDragHandler::OnDrag, event);
}

void EventSystem::Release(PointerEvent& event) {
    CallHandlers(event.pressTarget.Get(), &IPointerUpHandler::OnPointerUp, event);
    // Looks at what is under the pointer now, so a release over another click handler is no click.
    SceneObject* const clicked = FindHandler<IPointerClickHandler>(event.hit.object.Get());
    if (event.isEligibleForClick && event.clickTarget == clicked)
        CallHandlers(clicked, &IPointerClickHandler::OnPointerClick, event);
    if (event.isDragging) CallHandlers(event.dragTarget.Get(), &IEndDragHandler::OnEndDrag, event);
    event.isDragging = false;
}

// Objects in both lists get no call. Moving from one child to its sibling exits the first and
// enters the second, but leaves their parent alone.
void EventSystem::Hover(PointerEvent& event, SceneObject* object) {
    std::vector<Ref<SceneObject>> under;
    for (; object; object = object->GetParent()) under.emplace_back(object);
    if (under == event.entered) return;
    const auto before = std::exchange(event.entered, under);
    for (const auto& one : before)
        if (!Has(under, one)) CallHandlers(one.Get(), &IPointerExitHandler::OnPointerExit, event);
    for (const auto& one : under)
        if (!Has(before, one)) CallHandlers(one.Get(), &IPointerEnterHandler::OnPointerEnter, event);
}

void EventSystem::LetGo() {
    // The map is emptied before any handler runs, and the loop works on the old entries.
    for (auto& [finger, event] : std::exchange(pointers, {})) {
        event.isEligibleForClick = false;
        Release(event);
        Hover(event, nullptr);
    }
}

void EventSystem::PassWheel(const Input& input) {
    if (!isEnabled || input.GetScroll() == glm::vec2(0)) return;
    // This event lives only for this call and never enters the map, so the wheel causes no press
    // or hover.
    PointerEvent event{.position = input.GetPosition(), .scrollDelta = input.GetScroll()};
    LookUnder(event);
    CallHandlers(FindHandler<IScrollHandler>(event.hit.object.Get()), &IScrollHandler::OnScroll, event);
}

void EventSystem::PassTyped(const Input& input) {
    for (const WindowEvent& event : input.GetTyped()) {
        // Checked for each event, because a handler may disable the system. The selection is also
        // read anew, so later keys go to an object that an earlier key selected.
        if (!isEnabled) return;
        if (event.kind == WindowEvent::Kind::Text)
            CallHandlers(selected.Get(), &ISelectionHandler::OnTextTyped, event.text);
        else
            CallHandlers(selected.Get(), &ISelectionHandler::OnKeyTyped, event.key);
    }
}

void EventSystem::Select(SceneObject* object) {
    if (selected == object) return;
    // The field changes before the calls, so GetSelected() already returns the new object in
    // OnDeselected().
    const auto before = std::exchange(selected, object);
    CallHandlers(before.Get(), &ISelectionHandler::OnDeselected);
    // OnDeselected() may have selected another object.
    if (selected == object) CallHandlers(object, &ISelectionHandler::OnSelected);
}

}  // namespace engine
