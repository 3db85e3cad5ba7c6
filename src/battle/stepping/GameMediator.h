#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <vector>

namespace battle {

// Which event a handler takes, and how it is called with its owner.
template <auto Handler>
struct HandlerTraits;

template <class Object, class Event, void (Object::*Method)(Event)>
struct HandlerTraits<Method> {
    using Owner = Object;
    using EventType = std::remove_cvref_t<Event>;
    // The class has to be an argument, too. Otherwise, g++ confuses classes that have the same name in
    // anonymous namespaces.
    template <class = Object>
    static void Call(void* owner, const void* event) {
        (static_cast<Owner*>(owner)->*Method)(*static_cast<const EventType*>(event));
    }
};

template <class Event, void (*Function)(Event)>
struct HandlerTraits<Function> {
    using Owner = void;
    using EventType = std::remove_cvref_t<Event>;
    static void Call(void*, const void* event) { Function(*static_cast<const EventType*>(event)); }
};

// An event bus. Sending immediately calls the handlers of exactly that event type, the newest first, and
// allocates nothing. An owner that may go away before the bus subscribes through Subscriptions.
class GameMediator {
public:
    GameMediator() = default;
    GameMediator(const GameMediator&) = delete;
    GameMediator& operator=(const GameMediator&) = delete;

    // Removes all subscriptions.
    void Initialize();

    // bus.Subscribe<&CombatLogSystem::WriteEntryToLog>(this);
    template <auto Handler>
    void Subscribe(typename HandlerTraits<Handler>::Owner* owner = nullptr) {
        using Traits = HandlerTraits<Handler>;
        Add(TypeNumber<typename Traits::EventType>(), {owner, Identity(owner), &Traits::Call, 0});
    }

    // Removes every handler of this event type that belongs to the owner, whichever function it calls.
    template <auto Handler>
    void UnSubscribe(typename HandlerTraits<Handler>::Owner* owner = nullptr) {
        Remove(TypeNumber<typename HandlerTraits<Handler>::EventType>(), Identity(owner));
    }

    template <class Event>
    void Send(const Event& event) {
        const size_t type = TypeNumber<Event>();
        if (type < lists.size() && !lists[type].empty()) Call(type, &event);
    }

private:
    friend class Subscriptions;

    struct Subscription {
        void* owner;
        const void* identity;
        void (*call)(void* owner, const void* event);  // null once removed
        uint64_t number;                               // only set by Subscriptions
    };

    // The address of the whole object. It is the same for handlers of all its base classes.
    template <class Owner>
    static const void* Identity(Owner* owner) {
        if constexpr (std::is_polymorphic_v<Owner>) {
            return dynamic_cast<const void*>(owner);
        } else {
            return owner;
        }
    }

    // Event types are numbered at first use. Don't store the numbers, because they differ between runs.
    static size_t NextTypeNumber();
    template <class Event>
    static size_t TypeNumber() {
        static const size_t number = NextTypeNumber();
        return number;
    }

    void Add(size_t type, Subscription subscription);
    void Remove(size_t type, const void* identity);
    void RemoveNumber(size_t type, uint64_t number);
    template <class Condition>
    void RemoveIf(size_t type, Condition condition);
    void Call(size_t type, const void* event);
    void DropRemoved();

    std::vector<std::vector<Subscription>> lists;
    int32_t walks = 0;
    bool removedInWalk = false;
    // The last value of Subscription::number. Initialize() doesn't reset it, so that no number is used twice.
    uint64_t lastNumber = 0;
    // Lets Subscriptions find out whether the bus still exists.
    std::shared_ptr<GameMediator> life;
};

}  // namespace battle
