#pragma once

#include <array>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/characters/Parameter.h"

namespace battle {

// Maps parameters to values. A lookup takes two array accesses.
template <class T>
class ParameterMap {
public:
    const T* Find(Parameter key) const {
        const uint8_t place = places[static_cast<size_t>(key)];
        return place ? &values[place - 1u] : nullptr;
    }

    // Ignores a key that is no Parameter. Throws if the key was already added.
    void Add(std::string_view key, T value) {
        const auto parameter = FindParameter(key);
        if (!parameter) return;
        uint8_t& place = places[static_cast<size_t>(*parameter)];
        if (place) throw std::invalid_argument("The parameter " + std::string(key) + " occurs twice");
        values.push_back(std::move(value));
        place = static_cast<uint8_t>(values.size());
    }

private:
    static_assert(parameterCount <= UINT8_MAX);

    // The index of the value plus 1, or 0 for none.
    std::array<uint8_t, parameterCount> places{};
    std::vector<T> values;
};

}  // namespace battle
