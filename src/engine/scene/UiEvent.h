#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/types/Type.h"

namespace engine {

// A callback list of a component: first what the template wired to it, then what code added. In a template it
// is written as the name of a method of the nearest component above that has it, as
//     { "target": "Panel", "method": "Show", "argument": true }, or as a list of these.
// The method may be written with its class, as "UIControl.Show".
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
    // Takes away the wired ones, too.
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
