#pragma once

#include <cstdint>

namespace engine {

// Identifies an object. Its slot is reused with a new generation, so old handles don't match the next object.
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

    // Called after the object was loaded or copied, and after each FieldBinding::Set() on it.
    virtual void OnFieldsLoaded() {}

private:
    Handle handle;
    int instanceId;
};

}  // namespace engine
