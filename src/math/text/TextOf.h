#pragma once

#include <string>
#include <type_traits>

namespace math {

// The text of an item in a debug line: its own ToString, a number's digits, or nothing for an absent object.
template <class T>
std::string TextOf(const T& item) {
    if constexpr (requires { item.ToString(); }) {
        return item.ToString();
    } else if constexpr (requires { item->ToString(); }) {
        return item ? item->ToString() : std::string();
    } else if constexpr (std::is_convertible_v<T, std::string>) {
        return item;
    } else if constexpr (std::is_enum_v<T>) {
        return std::to_string(static_cast<std::underlying_type_t<T>>(item));
    } else if constexpr (std::is_arithmetic_v<T>) {
        return std::to_string(item);
    } else {
        return {};
    }
}

}  // namespace math
