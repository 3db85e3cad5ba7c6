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

// Reads the pixels of textures that lie in files, on threads of its own. All of them go through one memory
// that stays.
class TextureReader {
public:
    struct Pixels {
        Ref<const Texture> texture;
        std::span<const uint8_t> bytes;
    };

    // Begins to read one soon, unless it does so already.
    void Ask(const Texture& texture);
    // Gives what has been read since the last call, and lets go of what that gave. Somebody who waits gets at
    // least one, unless there is nothing left to read.
    std::vector<Pixels> Take(bool waits);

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
    // The next one, once there is room for it.
    Order* Reserve();
    static void Read(const Order& order);
    bool Has(State state) const;

    std::mutex lock;  // of all that follows
    std::condition_variable_any changed;
    std::list<Order> orders;
    base::LargeMemory memory;
    size_t used = 0;
    std::vector<std::jthread> threads;  // last, so that they end first
};

}  // namespace engine
