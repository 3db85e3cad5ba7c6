#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <memory>
#include <vector>

#include "base/diagnostics/Log.h"
#include "engine/core/Ref.h"

namespace engine {

// Logs an exception of an event handler, with the name of the component that owns the handler.
void LogHandlerError(const Object* owner, std::string_view error);

// Identifies a subscribed function for Remove().
struct Subscription {
    uint64_t number = 0;

    bool operator==(const Subscription&) const = default;
    static Subscription Next() {
        static uint64_t last = 0;
        return {++last};
    }
};

// A list of handlers, called in order of subscription. A handler is skipped once the object that owns it is
// destroyed. Adding or removing handlers during a raise only affects the next raise. Copying an event copies
// its handlers, so that an event can also be passed and stored as a callback.
template <class... Args>
class Event {
public:
    Event() = default;
    // Creates an event with one handler, so that {this, [this] { ... }} can be passed as a callback.
    Event(const Object* owner, std::function<void(Args...)> function) { Add(owner, std::move(function)); }

    template <auto Method, class Owner>
    void Add(Owner* owner) {
        Append({owner, GetTarget<Method>(owner), &Call<Method>, nullptr, {}});
    }
    // The function is skipped once its owner is gone; without an owner it stays until it is removed.
    Subscription Add(const Object* owner, std::function<void(Args...)> function) {
        const auto subscription = Subscription::Next();
        Append({owner, nullptr, nullptr,
                std::make_shared<const std::function<void(Args...)>>(std::move(function)), subscription});
        return subscription;
    }

    // Removes the last subscription of this method, if there is one.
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

    // Replaces all handlers with this one.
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

    // If a handler throws, the caller gets the exception, and later handlers are not called.
    void Raise(Args... args) const {
        Walk([&](const Handler& handler) { handler.Invoke(args...); });
    }
    void operator()(Args... args) const { Raise(args...); }
    // Like Raise(), but logs exceptions and goes on with the next handler.
    void RaiseGuarded(Args... args) const {
        Walk([&](const Handler& handler) {
            base::Guard([&] { handler.Invoke(args...); },
                        [&](const char* error) { LogHandlerError(handler.owner.Get(), error); });
        });
    }

private:
    struct Handler {
        Ref<const Object> owner;
        void* object;
        void (*call)(void*, Args...);
        std::shared_ptr<const std::function<void(Args...)>> function;
        Subscription subscription;

        bool IsLive() const { return owner.GetHandle() == Handle{} || owner; }
        void Invoke(Args... args) const {
            if (call)
                call(object, args...);
            else
                (*function)(args...);
        }
    };

    // Calls "function" with each handler in turn, unless the handler's owner has been destroyed by then.
    template <class Function>
    void Walk(const Function& function) const {
        const std::shared_ptr<const std::vector<Handler>> walked = handlers;
        if (!walked) return;
        for (const Handler& handler : *walked)
            if (handler.IsLive()) function(handler);
    }

    // Converts the owner to the method's class, so that Remove(base) finds a handler added by Add(derived).
    template <class Class, class Function>
    static Class* ClassOf(Function Class::*);
    template <auto Method>
    static auto GetTarget(decltype(ClassOf(Method)) owner) {
        return owner;
    }
    // Target has to be an argument, too. Otherwise, g++ confuses classes that have the same name in anonymous
    // namespaces.
    template <auto Method, class Target = decltype(ClassOf(Method))>
    static void Call(void* object, Args... args) {
        (static_cast<Target>(object)->*Method)(args...);
    }

    // Whether a running raise or a copy of the event uses the same list, which must then stay unchanged.
    bool IsShared() const { return handlers.use_count() > 1; }

    void Append(Handler handler) {
        if (!handlers || IsShared() || handlers->size() == handlers->capacity()) {
            // Reserves twice the room, so that adding a handler takes constant time on average.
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

// An event that logs the exceptions of its handlers and goes on, instead of throwing them to the caller.
template <class... Args>
class GuardedEvent : public Event<Args...> {
public:
    void Raise(Args... args) const { this->RaiseGuarded(args...); }
    void operator()(Args... args) const { this->RaiseGuarded(args...); }
};

}  // namespace engine
