#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/types/Type.h"

namespace engine {

// An event of a component. It calls the methods that the template names, then the handlers added by code. A
// template gives one method or a list of them. Without a target, a method is searched on the same object and
// then on its parents. Its name may begin with a class:
//     "UIControl.Show" or { "target": "Panel", "method": "Show", "argument": true }
class UiEvent {
public:
    template <auto Method, class Owner>
    void Add(Owner* owner) {
        added.Add<Method>(owner);
    }
    Subscription Add(const Object* owner, std::function<void()> function) {
        return added.Add(owner, std::move(function));
    }
    template <auto Method, class Owner>
    void Remove(Owner* owner) {
        added.Remove<Method>(owner);
    }
    void Remove(Subscription subscription) { added.Remove(subscription); }
    // Removes all handlers, including the methods that the template has wired.
    void RemoveAll();

    void Raise() const;
    void operator()() const { Raise(); }

    void ReadData(const Data& data, DataReader& reader);
    void CopyData(const UiEvent& from, Copier& copier);

private:
    struct Wire {
        Ref<Object> target;
        const Method* method;
        Argument argument;
    };

    static Wire ReadWire(const Data& data, DataReader& reader);

    std::shared_ptr<const std::vector<Wire>> wires;  // shared with calls of Raise() that are still running
    Event<> added;
};

}  // namespace engine
