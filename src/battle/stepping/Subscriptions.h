#pragma once

#include <exception>
#include <memory>
#include <vector>

#include "battle/stepping/GameMediator.h"

namespace battle {

// The subscriptions of an object to event buses. Keep this as a member: they end when it is destroyed. The
// object and the buses may be destroyed in any order, and a bus may be reused for another unit.
//     subscriptions.Add<&DeathView::OnDeath>(bus, this);
class Subscriptions {
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    Subscriptions& operator=(const Subscriptions&) = delete;
    ~Subscriptions() { Clear(); }

    template <auto Handler>
    void Add(GameMediator& bus, typename HandlerTraits<Handler>::Owner* owner) {
        Add<Handler>(bus, owner, &HandlerTraits<Handler>::Call);
    }
    // For views: an exception from the handler is logged, and the battle goes on.
    template <auto Handler>
    void AddView(GameMediator& bus, typename HandlerTraits<Handler>::Owner* owner) {
        Add<Handler>(bus, owner, [](void* called, const void* event) {
            try {
                HandlerTraits<Handler>::Call(called, event);
            } catch (const std::exception& error) {
                LogViewError(error.what());
            }
        });
    }

    // Removes all subscriptions.
    void Clear();

private:
    struct Link {
        std::weak_ptr<GameMediator> bus;
        size_t type;
        uint64_t number;
    };

    template <auto Handler>
    void Add(GameMediator& bus, typename HandlerTraits<Handler>::Owner* owner,
             void (*call)(void*, const void*)) {
        using Event = typename HandlerTraits<Handler>::EventType;
        Add(bus, GameMediator::TypeNumber<Event>(), {owner, GameMediator::Identity(owner), call, 0});
    }
    void Add(GameMediator& bus, size_t type, GameMediator::Subscription subscription);
    static void LogViewError(const char* error);

    std::vector<Link> links;
};

}  // namespace battle
