/*
 * Records every subscription with a weak link to its bus, so that ending them skips buses that are
 * gone.
 */
#include "battle/stepping/Subscriptions.h"

#include <utility>

#include "base/diagnostics/Log.h"

namespace battle {

void Subscriptions::Clear() {
    for (const Link& link : std::exchange(links, {})) {
        if (const auto bus = link.bus.lock()) bus->RemoveNumber(link.type, link.number);
    }
}

void Subscriptions::Add(GameMediator& bus, size_t type, GameMediator::Subscription subscription) {
    // The deleter does nothing, because this pointer doesn't own the bus; it only lets the weak
    // links notice its end.
    if (!bus.life) bus.life = {&bus, [](GameMediator*) {}};
    subscription.number = ++bus.lastNumber;
    bus.Add(type, subscription);
    links.push_back({bus.life, type, subscription.number});
}

void Subscriptions::LogViewError(const char* error) { base::Log::Error("A view failed: {0}", error); }

}  // namespace battle
