#include "battle/stepping/GameMediator.h"

#include <algorithm>
#include <atomic>

namespace battle {

void GameMediator::Initialize() {
    for (auto& list : lists) {
        for (Subscription& subscription : list) subscription.call = nullptr;
    }
    removedInWalk = true;
    if (walks == 0) DropRemoved();
}

size_t GameMediator::NextTypeNumber() {
    // Atomic, because several threads may create battles.
    static std::atomic<size_t> next = 0;
    return next++;
}

void GameMediator::Add(size_t type, Subscription subscription) {
    if (type >= lists.size()) lists.resize(type + 1);
    lists[type].push_back(subscription);
}

template <class Condition>
void GameMediator::RemoveIf(size_t type, Condition condition) {
    if (type >= lists.size()) return;
    // Call() may be using the list, so entries are only marked here and erased when it is done.
    for (Subscription& subscription : lists[type]) {
        if (condition(subscription)) subscription.call = nullptr;
    }
    removedInWalk = true;
    if (walks == 0) DropRemoved();
}

void GameMediator::Remove(size_t type, const void* identity) {
    RemoveIf(type, [&](const Subscription& entry) { return entry.identity == identity; });
}

void GameMediator::RemoveNumber(size_t type, uint64_t number) {
    RemoveIf(type, [&](const Subscription& entry) { return entry.number == number; });
}

void GameMediator::Call(size_t type, const void* event) {
    struct Walk {
        GameMediator& bus;
        explicit Walk(GameMediator& bus) : bus(bus) { bus.walks++; }
        ~Walk() {
            if (--bus.walks == 0 && bus.removedInWalk) bus.DropRemoved();
        }
    } walk(*this);

    // By index, because a handler may add subscriptions to the list. New ones aren't called for this event.
    for (size_t i = lists[type].size(); i-- > 0;) {
        const Subscription subscription = lists[type][i];
        if (subscription.call) subscription.call(subscription.owner, event);
    }
}

void GameMediator::DropRemoved() {
    for (auto& list : lists) std::erase_if(list, [](const Subscription& entry) { return !entry.call; });
    removedInWalk = false;
}

}  // namespace battle
