#pragma once

#include <stdexcept>
#include <string_view>

#include "engine/types/Type.h"

namespace engine {

// A field of one object, or a named part of it such as "tint.x", found once and then set as often as a clip
// likes. The object is told each time, as after loading.
class FieldBinding {
public:
    // Throws when there is no such field.
    FieldBinding(Object& owner, std::string_view path);

    // A number or a flag. Nothing happens once the object is gone.
    void Set(double number);
    // 0 then.
    double Get() const;
    // Any other value, which must have exactly the field's type.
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
