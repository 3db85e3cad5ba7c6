#pragma once

#include <condition_variable>
#include <list>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "base/collections/LargeMemory.h"
#include "engine/graphics/Texture.h"

namespace engine {

// Reads the pixels of textures from files, on threads of its own. All pixels go through one block of memory,
// which is reused.
class TextureReader {
public:
    struct Pixels {
        Ref<const Texture> texture;
        std::span<const uint8_t> bytes;
    };

    // Queues a texture, unless it is queued already.
    void Ask(const Texture& texture);
    // Returns the pixels that have been read since the last call, and frees those that it returned before.
    // With "waits" it returns at least one texture, unless none is left to read.
    std::vector<Pixels> Take(bool waits);
    // Frees all memory until the next texture is read, unless some are still queued.
    void FreeMemory();

private:
    enum class State { Waiting, Reading, Ready, Taken };
    struct Order {
        Ref<const Texture> texture;
        std::string name;
        Texture::ReadPixels read;
        size_t size = 0;
        State state = State::Waiting;
        std::span<uint8_t> place = {};
    };

    void Work(const std::stop_token& stop);
    // Reserves memory for the next texture in the queue. Returns null when there is none, or no room yet.
    Order* Reserve();
    static void Read(const Order& order);
    bool Has(State state) const;

    std::mutex lock;  // guards orders, memory and used
    std::condition_variable_any changed;
    std::list<Order> orders;
    base::LargeMemory memory;
    size_t used = 0;
    std::vector<std::jthread> threads;  // declared last, so that they end before other members are destroyed
};

}  // namespace engine
