#pragma once

#include <map>
#include <typeinfo>
#include <vector>

#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"
#include "engine/scene/Hooks.h"

namespace engine {

class Input;
struct Touch;

// Raises EventSystem::called.
void TellCalled(const std::type_info& handler, const SceneObject& object);

// Calls a handler on all active components of an object that implement it, as in CallHandlers(object,
// &IDragHandler::OnDrag, event). Returns false if there is no such component.
template <class Handler, class... Parameters, class... Arguments>
bool CallHandlers(SceneObject* object, void (Handler::*call)(Parameters...), Arguments&&... arguments) {
    if (!object) return false;
    // Collected first, because a handler may add or remove components.
    std::vector<Ref<Component>> called;
    for (const auto& component : object->GetComponents())
        if (component->IsActive() && As<Handler>(component.get())) called.emplace_back(component.get());
    if (called.empty()) return false;
    TellCalled(typeid(Handler), *object);
    for (const auto& component : called)
        if (component) CallHook(*component, [&] { (As<Handler>(component.Get())->*call)(arguments...); });
    return true;
}

// Calls a handler on all ancestors of an object, nearest first.
template <class Handler, class Event>
void CallHandlersAbove(const SceneObject& object, void (Handler::*call)(Event&), Event& event) {
    std::vector<Ref<SceneObject>> above;
    for (SceneObject* one = object.GetParent(); one; one = one->GetParent()) above.emplace_back(one);
    for (const auto& one : above) CallHandlers(one.Get(), call, event);
}

// Returns the object itself or its nearest ancestor with an active handler of this type, or null.
template <class Handler>
SceneObject* FindHandler(SceneObject* object) {
    for (; object; object = object->GetParent())
        for (const auto& component : object->GetComponents())
            if (component->IsActive() && As<Handler>(component.get())) return object;
    return nullptr;
}

// Passes pointer events to the objects under the pointer. Presses, clicks, drags and the wheel go to the
// topmost object or, if that doesn't handle them, to its nearest ancestor that does. A press and release on
// the same object are a click, unless another object was dragged in between.
class EventSystem : public Object {
public:
    // Handles the keys and pointers of this frame.
    void Run(const Input& input);

    // While it is disabled, no handler is called. Pressed objects are released without a click.
    void SetEnabled(bool value) { isEnabled = value; }
    bool IsEnabled() const { return isEnabled; }

    // Everything under the event's position, topmost first.
    std::vector<PointerHit> RaycastAll(const PointerEvent& event) const;

    // Sets the object that receives typed text, or null. A press outside the object deselects it.
    void Select(SceneObject* object);
    SceneObject* GetSelected() const { return selected.Get(); }

    // How far a pointer moves before a drag begins, in units of a canvas that fills the screen. A finger that
    // taps slips by about a millimetre, which is more pixels on a sharper display.
    float dragThreshold = 23;
    // Whether a finger that moves between these two pixels drags. Otherwise it may still be a tap.
    bool IsDrag(const glm::vec2& from, const glm::vec2& to) const;

    // Raised before a handler is called, with its interface and the object. Used for traces.
    Event<const std::type_info&, const SceneObject&> called;

private:
    void Follow(const Touch& touch);
    void Press(PointerEvent& event);
    // Releases the pressed object, because the press has become a drag or was cancelled.
    void LetGoOfPressed(PointerEvent& event);
    void Move(PointerEvent& event, const glm::vec2& first);
    void Release(PointerEvent& event);
    // Calls the enter and exit handlers of the objects under a pointer.
    void Hover(PointerEvent& event, SceneObject* object);
    void LookUnder(PointerEvent& event) const;
    void LetGo();
    void PassWheel(const Input& input);
    void PassTyped(const Input& input);

    std::map<int, PointerEvent> pointers;  // pointers that are down
    Ref<SceneObject> selected;
    bool isEnabled = true;
};

}  // namespace engine
