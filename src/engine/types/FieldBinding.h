#pragma once

#include <stdexcept>
#include <string_view>

#include "engine/types/Type.h"

namespace engine {

// A field of an object, or a named part of it such as "tint.x". It is looked up once, and can then be set in
// every frame. Each change calls the object's FieldsSet(), as loading does.
class FieldBinding {
public:
    // Throws if there is no such field.
    FieldBinding(Object& owner, std::string_view path);

    // Sets a number or a flag. Does nothing once the object is destroyed.
    void Set(double number);
    // Returns 0 once the object is destroyed.
    double Get() const;
    // Sets any other value, which must have exactly the field's type.
    template <class T>
    void SetValue(const T& value) {
        if (typeid(T) != *kind->type) throw std::invalid_argument("The field has another type");
        if (!owner) return;
        *static_cast<T*>(place) = value;
        owner->FieldsSet();
    }
    bool IsNumber() const { return kind->setNumber != nullptr; }

private:
    Ref<Object> owner;
    void* place = nullptr;
    const ValueKind* kind = nullptr;
};

}  // namespace engine
