#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/types/Type.h"

namespace engine {

// An event of a component. It calls what the template has wired to it, then the handlers added by code. A
// template contains the name of a method, for the nearest component above that has it, or
//     { "target": "Panel", "method": "Show", "argument": true }, or a list of these.
// The method may be written with its class, as in "UIControl.Show".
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

    std::shared_ptr<const std::vector<Wire>> wires;  // shared with running raises
    Event<> added;
};

}  // namespace engine
