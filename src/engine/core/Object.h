#pragma once

#include <cstdint>

namespace engine {

// Names one object for as long as it lives; its slot is used again under another generation.
struct Handle {
    uint32_t slot = 0;
    uint32_t generation = 0;

    bool operator==(const Handle&) const = default;
};

// Anything whose end others may have to notice: scene objects, components, assets, and plain objects that
// subscribe to events. Main thread only.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    Handle GetHandle() const { return handle; }

    static bool IsAlive(Handle handle);

protected:
    // Makes every reference to this object none, though its memory may stay until running callbacks return.
    void EndLife();

private:
    Handle handle;
};

}  // namespace engine
