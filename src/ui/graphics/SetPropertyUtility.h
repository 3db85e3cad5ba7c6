#pragma once

#include <type_traits>

namespace ui::SetPropertyUtility {

// Stores a value. Returns whether it has changed.
template <class T>
bool SetStruct(T& field, const std::type_identity_t<T>& value) {
    if (field == value) return false;
    field = value;
    return true;
}

}  // namespace ui::SetPropertyUtility
