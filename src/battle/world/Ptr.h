#pragma once

#include <stdexcept>

namespace battle {

// A non-owning pointer that may be null. Dereferencing null throws an exception, which ends the battle.
template <class T>
class Ptr {
public:
    Ptr() = default;
    Ptr(T* object) : object(object) {}

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!object) [[unlikely]]
            throw std::logic_error("Use of a null pointer");
        return *object;
    }
    explicit operator bool() const { return object != nullptr; }
    T* get() const { return object; }

    friend bool operator==(Ptr, Ptr) = default;

private:
    T* object = nullptr;
};

}  // namespace battle
