#pragma once

#include <cstdint>

namespace engine {

// Names one object for as long as it lives; its slot is used again under another generation.
struct Handle {
    uint32_t slot = 0;
    uint32_t generation = 0;

    bool operator==(const Handle&) const = default;
};

class Type;

// Anything whose end others may have to notice: scene objects, components, assets, and plain objects that
// subscribe to events. Main thread only.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    Handle GetHandle() const { return handle; }
    // Different for every object of a run.
    int GetInstanceId() const { return instanceId; }

    // The description of the object's own class, or of the nearest described class above it.
    virtual const Type& GetType() const { return StaticType(); }
    static const Type& StaticType();

    // Tells the object that data has set fields of it.
    virtual void FieldsSet() { OnFieldsLoaded(); }

    static bool IsAlive(Handle handle);

protected:
    // Makes every reference to this object none, though its memory may stay until running callbacks return.
    void EndLife();

    // Runs after data has set fields: when loaded or copied, and each time that a field is set by name.
    virtual void OnFieldsLoaded() {}

private:
    Handle handle;
    int instanceId;
};

}  // namespace engine
