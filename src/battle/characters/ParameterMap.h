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

// Values by parameter. Finding one reads two arrays.
template <class T>
class ParameterMap {
public:
    const T* Find(Parameter key) const {
        const uint8_t place = places[static_cast<size_t>(key)];
        return place ? &values[place - 1u] : nullptr;
    }

    // Leaves out a key that no rule asks for. Throws when the key is taken.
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

    // One more than the index of the value, or 0.
    std::array<uint8_t, parameterCount> places{};
    std::vector<T> values;
};

}  // namespace battle
