#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

#include "base/collections/FastList.h"

namespace base::ListExtensions {

template <class Sequence, class Action>
void ForEach(Sequence&& sequence, Action action) {
    for (auto&& element : sequence) action(element);
}

// Throws std::invalid_argument for null.
template <class T>
T CloneItem(const T& item) {
    if (!item) throw std::invalid_argument("An absent item can't be cloned");
    return item->Clone();
}

// A new list with a clone of every object.
template <class T>
FastList<T> Clone(const FastList<T>& listToClone) {
    FastList<T> clones;
    ForEach(listToClone, [&](const T& item) { clones.Add(CloneItem(item)); });
    return clones;
}

template <class T>
std::vector<T> Clone(const std::vector<T>& listToClone) {
    std::vector<T> clones;
    clones.reserve(listToClone.size());
    ForEach(listToClone, [&](const T& item) { clones.push_back(CloneItem(item)); });
    return clones;
}

// The tag under which a value of exactly this type is stored: 1 for a 32-bit integer, 2 for a 64-bit one,
// 3 for a bool, 4 for text, 0 for anything else.
template <class T>
constexpr int32_t GetSimpleType(const T& /*obj*/) {
    if constexpr (std::same_as<T, int32_t>) return 1;
    if constexpr (std::same_as<T, int64_t>) return 2;
    if constexpr (std::same_as<T, bool>) return 3;
    if constexpr (std::same_as<T, std::string>) return 4;
    return 0;
}

// The tag for the type of the value that the variant holds.
template <class... Types>
constexpr int32_t GetSimpleType(const std::variant<Types...>& obj) {
    return std::visit([](const auto& value) { return GetSimpleType(value); }, obj);
}

}  // namespace base::ListExtensions
