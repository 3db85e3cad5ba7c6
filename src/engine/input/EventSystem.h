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

// Says so to EventSystem::called.
void TellCalled(const std::type_info& handler, const SceneObject& object);

// Calls handlers of one kind on an object, as CallHandlers(object, &IDragHandler::OnDrag, event): all that
// are active, in the order of the components. Tells whether there was one.
template <class Handler, class... Parameters, class... Arguments>
bool CallHandlers(SceneObject* object, void (Handler::*call)(Parameters...), Arguments&&... arguments) {
    if (!object) return false;
    // A handler may add components or take them away.
    std::vector<Ref<Component>> called;
    for (const auto& component : object->GetComponents())
        if (component->IsActive() && As<Handler>(component.get())) called.emplace_back(component.get());
    if (called.empty()) return false;
    TellCalled(typeid(Handler), *object);
    for (const auto& component : called)
        if (component) CallHook(*component, [&] { (As<Handler>(component.Get())->*call)(arguments...); });
    return true;
}

// The same on every object above it, nearest first; none stops the others.
template <class Handler, class Event>
void CallHandlersAbove(const SceneObject& object, void (Handler::*call)(Event&), Event& event) {
    std::vector<Ref<SceneObject>> above;
    for (SceneObject* one = object.GetParent(); one; one = one->GetParent()) above.emplace_back(one);
    for (const auto& one : above) CallHandlers(one.Get(), call, event);
}

// The nearest object, from this one upwards, with an active handler of a kind; none when there is none.
template <class Handler>
SceneObject* FindHandler(SceneObject* object) {
    for (; object; object = object->GetParent())
        for (const auto& component : object->GetComponents())
            if (component->IsActive() && As<Handler>(component.get())) return object;
    return nullptr;
}

// Finds out what lies under the pointers, and tells it what they do. An object is pressed when it, or the
// nearest above what lies on top, handles presses; the same holds for clicks, drags and the wheel, each by
// itself. A click needs its press and its release on the same object, and no drag of another one between.
class EventSystem : public Object {
public:
    // Runs the frame's keys and pointers.
    void Run(const Input& input);

    // Switched off, it tells nobody anything; what is held is let go without a click.
    void SetEnabled(bool value) { isEnabled = value; }
    bool IsEnabled() const { return isEnabled; }

    // Everything under the event's position, topmost first.
    std::vector<PointerHit> RaycastAll(const PointerEvent& event) const;

    // What is typed goes to this object, or to nobody. A press outside it deselects it.
    void Select(SceneObject* object);
    SceneObject* GetSelected() const { return selected.Get(); }

    // How far a pointer moves before a drag begins, in pixels.
    float dragThreshold = 10;

    // For traces: a kind of handler is being called on an object.
    Event<const std::type_info&, const SceneObject&> called;

private:
    void Follow(const Touch& touch);
    void Press(PointerEvent& event);
    // A press that turns out to be none.
    void LetGoOfPressed(PointerEvent& event);
    void Move(PointerEvent& event, const glm::vec2& first);
    void Release(PointerEvent& event);
    // Tells who is left and who is entered.
    void Hover(PointerEvent& event, SceneObject* object);
    void LookUnder(PointerEvent& event) const;
    void LetGo();
    void PassWheel(const Input& input);
    void PassTyped(const Input& input);

    std::map<int, PointerEvent> pointers;  // those that are down
    Ref<SceneObject> selected;
    bool isEnabled = true;
};

}  // namespace engine
