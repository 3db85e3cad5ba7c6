#pragma once

#include <cstdint>

namespace engine {

// Identifies an object. When the object is destroyed, its slot is reused with another generation.
struct Handle {
    uint32_t slot = 0;
    uint32_t generation = 0;

    bool operator==(const Handle&) const = default;
};

class Type;

// The base of everything that can be the target of a Ref or the owner of an event handler: scene objects,
// components, assets and others. Main thread only.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    Handle GetHandle() const { return handle; }
    // Unique until the program ends.
    int GetInstanceId() const { return instanceId; }

    // The description of the object's class, or of its nearest base class that has one.
    virtual const Type& GetType() const { return StaticType(); }
    static const Type& StaticType();

    // Notifies the object that its fields were set from data.
    virtual void FieldsSet() { OnFieldsLoaded(); }

    static bool IsAlive(Handle handle);

protected:
    // Makes every Ref to this object null. Its memory may stay until running callbacks return.
    void EndLife();

    // Called after fields were set from data: after loading or copying, and after each field set by name.
    virtual void OnFieldsLoaded() {}

private:
    Handle handle;
    int instanceId;
};

}  // namespace engine
