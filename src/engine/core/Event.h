#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <memory>
#include <vector>

#include "engine/core/Object.h"

namespace engine {

// Names a subscribed function, so that it can be removed.
struct Subscription {
    uint64_t number = 0;

    bool operator==(const Subscription&) const = default;
    static Subscription Next() {
        static uint64_t last = 0;
        return {++last};
    }
};

// A list of handlers, called in order of subscription. Each belongs to an object and is skipped once that is
// gone. Raising walks the list as it was: what a handler adds or removes counts from the next raise. Copying
// copies the list, so that an event also serves as a callback field.
template <class... Args>
class Event {
public:
    Event() = default;
    // An event with one handler: {this, [this] { ... }} where an action is wanted.
    Event(const Object* owner, std::function<void(Args...)> function) { Add(owner, std::move(function)); }

    template <auto Method, class Owner>
    void Add(Owner* owner) {
        Append({owner->GetHandle(), GetTarget<Method>(owner), &Call<Method>, nullptr, {}});
    }
    // The function is skipped once its owner is gone; without an owner it stays until it is removed.
    Subscription Add(const Object* owner, std::function<void(Args...)> function) {
        const auto subscription = Subscription::Next();
        Append({owner ? owner->GetHandle() : Handle{}, nullptr, nullptr,
                std::make_shared<const std::function<void(Args...)>>(std::move(function)), subscription});
        return subscription;
    }

    // Takes away the last equal subscription, if there is one.
    template <auto Method, class Owner>
    void Remove(Owner* owner) {
        RemoveLast([target = GetTarget<Method>(owner)](const Handler& handler) {
            return handler.object == target && handler.call == &Call<Method>;
        });
    }
    void Remove(Subscription subscription) {
        RemoveLast([subscription](const Handler& handler) { return handler.subscription == subscription; });
    }
    void Clear() { handlers.reset(); }

    // Puts one handler in the place of all.
    template <auto Method, class Owner>
    void Set(Owner* owner) {
        Clear();
        Add<Method>(owner);
    }
    Subscription Set(const Object* owner, std::function<void(Args...)> function) {
        Clear();
        return Add(owner, std::move(function));
    }

    explicit operator bool() const {
        if (handlers)
            for (const Handler& handler : *handlers)
                if (handler.IsLive()) return true;
        return false;
    }

    // An exception leaves the raise: later handlers are not called.
    void Raise(Args... args) const {
        RaiseEach([](const auto& handler) { handler(); }, args...);
    }
    void operator()(Args... args) const { Raise(args...); }

    // Raises, but calls each handler through guard(function), which may catch what it throws.
    template <class Guard>
    void RaiseEach(const Guard& guard, Args... args) const {
        const std::shared_ptr<const std::vector<Handler>> walked = handlers;
        if (!walked) return;
        for (const auto& handler : *walked)
            if (handler.IsLive()) guard([&] { handler.Invoke(args...); });
    }

private:
    struct Handler {
        Handle owner;
        void* object;
        void (*call)(void*, Args...);
        std::shared_ptr<const std::function<void(Args...)>> function;
        Subscription subscription;

        bool IsLive() const { return owner == Handle{} || Object::IsAlive(owner); }
        void Invoke(Args... args) const {
            if (call)
                call(object, args...);
            else
                (*function)(args...);
        }
    };

    // The owner as the class that has the method, so that a base and a derived class name the same handler.
    template <class Class, class Function>
    static Class* ClassOf(Function Class::*);
    template <auto Method>
    static auto GetTarget(decltype(ClassOf(Method)) owner) {
        return owner;
    }
    template <auto Method>
    static void Call(void* object, Args... args) {
        (static_cast<decltype(ClassOf(Method))>(object)->*Method)(args...);
    }

    // The list is shared with running raises and with copies of the event, which keep it as it was.
    bool IsShared() const { return handlers.use_count() > 1; }

    void Append(Handler handler) {
        if (!handlers || IsShared() || handlers->size() == handlers->capacity()) {
            // With room for as many live ones again, so that many subscriptions cost no more than few.
            auto changed = std::make_shared<std::vector<Handler>>();
            if (handlers) {
                changed->reserve(2 * std::ranges::count_if(*handlers, &Handler::IsLive) + 1);
                std::ranges::copy_if(*handlers, std::back_inserter(*changed), &Handler::IsLive);
            }
            handlers = std::move(changed);
        }
        handlers->push_back(std::move(handler));
    }
    template <class Predicate>
    void RemoveLast(Predicate matches) {
        if (!handlers) return;
        for (size_t i = handlers->size(); i-- > 0;) {
            if (!matches((*handlers)[i])) continue;
            if (IsShared()) handlers = std::make_shared<std::vector<Handler>>(*handlers);
            handlers->erase(handlers->begin() + i);
            return;
        }
    }

    std::shared_ptr<std::vector<Handler>> handlers;
};

}  // namespace engine
