/*
 * Stores function pointers for each owner object; Call turns a method into such a pointer, so that
 * adding and removing can find it again by comparison.
 */
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace net {

// A list of callbacks, added by AddObserver<&Bar::Show>(this). Those of destroyed objects are skipped.
template <class Data>
class Observable {
public:
    // Does nothing if this method of the same owner was already added.
    template <auto Method, class Owner>
    void AddObserver(Owner* owner) {
        auto& observers = GetObservers(owner);
        if (!std::ranges::count(observers, &Call<Method, Owner>)) observers.push_back(&Call<Method, Owner>);
    }
    template <auto Method, class Owner>
    void RemoveObserver(Owner* owner) {
        std::erase(GetObservers(owner), &Call<Method, Owner>);
    }
    void NotifyObservers(Data data) const {
        // A callback may add or remove observers, which can reallocate the lists. The copy keeps
        // this loop valid, and such changes count from the next notification.
        const auto walked = containers;
        for (const auto& [container, observers] : walked) {
            for (const Observer observer : observers) {
                // Tested before each call, because an earlier callback may have destroyed the
                // owner.
                if (container) observer(*container, data);
            }
        }
    }

private:
    using Observer = void (*)(engine::Object&, Data);

    // Owner is part of the instantiation, so RemoveObserver must get a pointer of the same static
    // type as AddObserver did.
    template <auto Method, class Owner>
    static void Call(engine::Object& owner, Data data) {
        (static_cast<Owner&>(owner).*Method)(data);
    }
    std::vector<Observer>& GetObservers(engine::Object* container) {
        for (auto& [known, observers] : containers) {
            if (known == container) return observers;
        }
        return containers.emplace_back(container, std::vector<Observer>()).second;
    }

    std::vector<std::pair<engine::Ref<engine::Object>, std::vector<Observer>>> containers;
};

}  // namespace net
