#pragma once

#include <cstdint>
#include <string>
#include <type_traits>

namespace base {

std::string TextOf(float number);
std::string TextOf(double number);

// The text of an item in a debug line: its ToString(), the digits of a number, or nothing for a null pointer.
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

// The debug text of a container: its name, followed by the items.
template <class T>
std::string TextOfItems(std::string name, const T* items, int32_t count) {
    for (int32_t i = 0; i < count; i++) name += (i == 0 ? ": " : ", ") + TextOf(items[i]);
    return name;
}

}  // namespace base
