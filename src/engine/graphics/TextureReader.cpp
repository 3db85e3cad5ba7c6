/*
 * Passes texture pixels from worker threads to the caller through a queue of orders and one shared
 * block of memory. Ask() queues an order, a worker reserves room for it and reads it, and Take()
 * hands out what is ready. An order goes from Waiting through Reading and Ready to Taken, and the
 * next Take() removes it. The spans from Take() are therefore valid only until the next call of
 * Take() or FreeMemory().
 */
#include "engine/graphics/TextureReader.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/Log.h"

namespace engine {

namespace {

// The textures of a page are read in parallel; phones have enough processors for that.
constexpr int threadCount = 2;
// Enough for the textures that a page needs at the same time.
constexpr size_t leastMemory = size_t{48} << 20;

}  // namespace

void TextureReader::Ask(const Texture& texture) {
    {
        const std::scoped_lock guard(lock);
        if (std::ranges::find(orders, &texture, &Order::texture) != orders.end()) return;
        // The order has its own copy of the name and the reader, so a worker doesn't need the
        // texture itself.
        orders.push_back({&texture, texture.GetName(), texture.read, texture.CountPixelBytes()});
    }
    changed.notify_all();
    while (threads.size() < threadCount)
        threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
}

// The caller must hold the lock.
bool TextureReader::Has(State state) const {
    return std::ranges::find(orders, state, &Order::state) != orders.end();
}

std::vector<TextureReader::Pixels> TextureReader::Take(bool waits) {
    std::unique_lock guard(lock);
    // Orders whose texture has gone before reading began are dropped as well.
    std::erase_if(orders, [](const Order& order) {
        return order.state == State::Taken || (order.state == State::Waiting && !order.texture);
    });
    // Room is given back only all at once, when no order uses the block any more. The workers are
    // then woken, since an order may fit now.
    if (!Has(State::Reading) && !Has(State::Ready)) used = 0;
    changed.notify_all();
    if (waits) changed.wait(guard, [this] { return orders.empty() || Has(State::Ready); });
    std::vector<Pixels> read;
    for (Order& order : orders) {
        if (order.state != State::Ready) continue;
        order.state = State::Taken;
        read.push_back({order.texture, order.place});
    }
    return read;
}

void TextureReader::FreeMemory() {
    std::unique_lock guard(lock);
    if (std::ranges::any_of(orders, [](const Order& order) { return order.state != State::Taken; })) return;
    orders.clear();
    memory = base::LargeMemory();
    used = 0;
    // Ending a thread waits for it, and a waiting worker needs the lock to wake up. Keeping the
    // lock here would block both.
    guard.unlock();
    threads.clear();  // each has a buffer, too
}

void TextureReader::Work(const std::stop_token& stop) {
    std::unique_lock guard(lock);
    Order* next = nullptr;
    // When the reader is destroyed, the remaining textures stay unread.
    while (!stop.stop_requested() &&
           changed.wait(guard, stop, [&] { return (next = Reserve()) != nullptr; })) {
        // The order stays valid without the lock: a list doesn't move its elements, and Take()
        // doesn't erase one that is being read.
        guard.unlock();
        Read(*next);
        guard.lock();
        next->state = State::Ready;
        changed.notify_all();
    }
}

TextureReader::Order* TextureReader::Reserve() {
    const auto next = std::ranges::find(orders, State::Waiting, &Order::state);
    // In a block of 48 MiB, three textures of 16 MiB fit and a fourth waits. Past this line, a
    // texture larger than the block means that used is 0, so no span points into the block that is
    // replaced.
    if (next == orders.end() || (used > 0 && used + next->size > memory.GetBytes().size())) return nullptr;
    if (next->size > memory.GetBytes().size()) memory = base::LargeMemory(std::max(next->size, leastMemory));
    next->place = memory.GetBytes().subspan(used, next->size);
    next->state = State::Reading;
    used += next->size;
    return &*next;
}

void TextureReader::Read(const Order& order) {
    base::Guard([&order] { order.read(order.place); },
                [&order](const char* error) {
                    LogError(fmt::format("{} can't be read: {}", order.name, error));
                    // The order becomes Ready even after an error, so that Take() doesn't wait
                    // forever. Zeros make the texture transparent.
                    std::ranges::fill(order.place, uint8_t{0});
                });
}

}  // namespace engine
