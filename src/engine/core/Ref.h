#pragma once

#include <concepts>
#include <type_traits>
#include <typeinfo>

#include "engine/core/Object.h"

namespace engine {

// Throws an error that names the class of a null Ref, and its field if it belongs to a component. Takes
// typeid(T*), because T may be incomplete.
[[noreturn]] void FailNone(const std::type_info& pointer, const void* ref);

// A weak pointer to an Object, or to an interface that an Object implements. It becomes null when the object
// is destroyed. Dereferencing null throws.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : pointer(object), handle(HandleOf(object)) {}
    template <class Derived>
    requires(!std::same_as<Derived, T> && std::convertible_to<Derived*, T*>) Ref(const Ref<Derived>& other)
        : Ref(static_cast<T*>(other.Get())) {}

    // The object, or null once it is destroyed.
    T* Get() const { return Object::IsAlive(handle) ? pointer : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* const object = Get();
        if (!object) [[unlikely]]
            FailNone(typeid(T*), this);
        return *object;
    }
    explicit operator bool() const { return Get() != nullptr; }
    Handle GetHandle() const { return handle; }

    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

private:
    static Handle HandleOf(T* object) {
        if (object == nullptr) return {};
        if constexpr (std::is_base_of_v<Object, T>) {
            return object->GetHandle();
        } else {
            const auto* owner = dynamic_cast<const Object*>(object);
            return owner ? owner->GetHandle() : Handle{};
        }
    }

    T* pointer = nullptr;
    Handle handle;
};

}  // namespace engine
